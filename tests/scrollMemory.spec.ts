import type { Page } from "@playwright/test";
import { expect, test } from "./app";
import { expectPage, openRoute } from "./pages";

const content = (page: Page) => page.locator(".page-current :is(.page-content, .ds-page__body)");

async function scrollTo(page: Page, top: number): Promise<void> {
  await content(page).evaluate((element, offset) => element.scrollTo(0, offset), top);
}

/** Goes two pages deep, so that the router unmounts the first one. */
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

/** Every third name wraps, so rows that are off screen have a wrongly estimated height. */
const items = Array.from({ length: 200 }, (_, row) => ({
  id: `i${row}`,
  serverId: row + 1,
  sortOrder: row,
  name: `Řádek ${row}${row % 3 === 2 ? " s velmi dlouhým názvem".repeat(8) : ""}`,
}));
const longList = {
  at: "/list/l",
  state: { lists: [{ id: "l", serverId: 1, name: "Sklad", items }] },
};
const row = (page: Page, index: number) => content(page).locator(`[data-item-id="i${index}"]`);

for (const layout of ["mobile", "desktop-v2"] as const) {
  test(`restores the scroll position of a long list to the pixel: ${layout}`, async ({
    app,
    page,
  }) => {
    await app.open({ ...longList, layout });
    // Row by row, as a user scrolls: the rows above then have their real heights.
    for (let index = 0; index <= 60; index += 5) {
      await row(page, index).evaluate(async (element) => {
        element.scrollIntoView();
        for (const _ of [1, 2, 3]) await new Promise(requestAnimationFrame);
      });
    }
    const top = () =>
      row(page, 63).evaluate((element) => {
        const edge = element.closest(".page-content, .ds-page__body")?.getBoundingClientRect().top;
        return element.getBoundingClientRect().top - (edge ?? 0);
      });
    const before = await top();
    await leaveAndReturn(page);
    await expect.poll(async () => Math.abs((await top()) - before)).toBeLessThanOrEqual(1);
  });
}

test("a list that was scrolled back to its top stays there", async ({ app, page }) => {
  await app.open(longList);
  const offset = () => content(page).evaluate((element) => element.scrollTop);
  await expect(row(page, 0)).toBeAttached();
  await scrollTo(page, 5000);
  await leaveAndReturn(page);
  await expect.poll(offset).toBeGreaterThan(4000);

  await page.keyboard.press("Shift");
  await scrollTo(page, 0);
  const item = page.getByRole("button", { name: "Řádek 1", exact: true });
  await item.click();
  await expect(item).toHaveAttribute("aria-pressed", "true");
  expect(await offset()).toBe(0);

  await leaveAndReturn(page);
  await expect(row(page, 0)).toBeAttached();
  expect(await offset()).toBe(0);
});
