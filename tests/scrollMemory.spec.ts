import type { Page } from "@playwright/test";
import { expect, test } from "./app";
import { expectPage, openRoute } from "./pages";

const content = (page: Page) => page.locator(".page-current .page-content");

async function scrollTo(page: Page, top: number): Promise<void> {
  await content(page).evaluate((element, offset) => element.scrollTo(0, offset), top);
}

/** Far enough for the router to have thrown the first page away. */
async function leaveAndReturn(page: Page): Promise<void> {
  await openRoute(page, "trash");
  await expectPage(page, "trash", "/trash");
  await openRoute(page, "favorites");
  await expectPage(page, "favorites", "/favorites");
  await page.goBack();
  await expectPage(page, "trash", "/trash");
  await page.goBack();
  await expectPage(page, "detail", "/list/l");
}

test("returns to the place in a page whose rows arrive late", async ({ app, page }) => {
  // A long list renders its first screen, and the rest afterwards.
  const items = Array.from({ length: 200 }, (_, row) => ({
    id: `i${row}`,
    serverId: row + 1,
    sortOrder: row,
    name: `Řádek ${row}`,
  }));
  await app.open({
    at: "/list/l",
    state: { lists: [{ id: "l", serverId: 1, name: "Sklad", items }] },
  });
  const row = (index: number) => page.getByRole("button", { name: `Řádek ${index}`, exact: true });
  const offset = () => content(page).evaluate((element) => element.scrollTop);
  await expect(row(199)).toBeAttached();
  await scrollTo(page, 5000);
  await leaveAndReturn(page);
  await expect.poll(offset).toBe(5000);

  await page.keyboard.press("Shift");
  await scrollTo(page, 0);
  await row(1).click();
  await expect(row(1)).toHaveAttribute("aria-pressed", "true");
  expect(await offset()).toBe(0);

  await leaveAndReturn(page);
  await expect(row(199)).toBeAttached();
  expect(await offset()).toBe(0);
});
