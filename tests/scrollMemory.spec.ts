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

test("returns to the place in a long list, or to its top", async ({ app, page }) => {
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
  await expect(row(0)).toBeAttached();
  await scrollTo(page, 5000);
  const middleRow = () =>
    page.evaluate(
      () =>
        document.elementFromPoint(195, 400)?.closest(".item-row")?.querySelector(".item-name")
          ?.textContent ?? "",
    );
  await expect.poll(middleRow).toMatch(/^Řádek \d{2,}$/);
  const left = await middleRow();
  await leaveAndReturn(page);
  await expect(page.getByRole("button", { name: left, exact: true })).toBeInViewport();

  await page.keyboard.press("Shift");
  await scrollTo(page, 0);
  await row(1).click();
  await expect(row(1)).toHaveAttribute("aria-pressed", "true");
  expect(await offset()).toBe(0);

  await leaveAndReturn(page);
  await expect(row(0)).toBeAttached();
  expect(await offset()).toBe(0);
});
