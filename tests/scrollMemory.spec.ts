import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const content = (page: Page) => page.locator(".page-current .page-content");

async function scrollTo(page: Page, top: number): Promise<void> {
  await content(page).evaluate((element, offset) => element.scrollTo(0, offset), top);
}

/** Far enough for the router to have thrown the first page away. */
async function leaveAndReturn(page: Page): Promise<void> {
  await page.getByRole("link", { name: "/basket" }).dispatchEvent("click");
  await page.getByRole("link", { name: "/list/a" }).click();
  await expect(page.getByRole("heading", { name: "Seznam a" })).toBeVisible();
  await page.goBack();
  // The router puts the page before this one back in place, out of sight.
  await expect(page.locator(".page-previous h1", { hasText: /^Koš$/ })).toBeAttached();
  await page.goBack();
  await expect(page.locator(".page-current h1", { hasText: /^Koš$/ })).toBeVisible();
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
