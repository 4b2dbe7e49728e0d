import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const content = (page: Page) => page.locator(".page-current .page-content");

async function scrollTo(page: Page, top: number): Promise<void> {
  await content(page).evaluate((element, offset) => element.scrollTo(0, offset), top);
}

/** Far enough for the router to have thrown the first page away. */
async function leaveAndReturn(page: Page): Promise<void> {
  const title = page.locator(".page-current h3");
  await page.getByRole("link", { name: "/basket" }).dispatchEvent("click");
  await expect(title).toHaveText("Košík");
  await page.getByRole("button", { name: "Seznam a" }).click();
  await expect(title).toHaveText("Seznam a");
  await page.goBack();
  await expect(title).toHaveText("Košík");
  await page.goBack();
  await expect(title).toHaveText("Koš");
}

test("returns to the place in a page whose rows arrive late", async ({ app, page }) => {
  await app.open({ rig: true, at: "/trash" });
  await expect(page.getByRole("button", { name: "Řádek 99" })).toBeAttached();
  await scrollTo(page, 800);
  await leaveAndReturn(page);
  await expect.poll(() => content(page).evaluate((element) => element.scrollTop)).toBe(800);

  await scrollTo(page, 0);
  await page.getByRole("button", { name: "Řádek 1", exact: true }).click();
  await expect(page.getByRole("button", { name: "Řádek 1 znovu" })).toBeAttached();
  expect(await content(page).evaluate((element) => element.scrollTop)).toBe(0);

  await leaveAndReturn(page);
  await page.waitForTimeout(300);
  expect(await content(page).evaluate((element) => element.scrollTop)).toBe(0);
});
