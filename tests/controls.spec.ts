import { expect, test } from "./app";

test("the arrow keys move through a month calendar, and each day says its date", async ({
  app,
  page,
}) => {
  await page.clock.setSystemTime("2026-06-29T12:00");
  await app.open({ at: "/list/l-drogerie/item/l-drogerie-sampon/edit" });
  await page.getByRole("button", { name: /Připomenutí — nejdřív/ }).click();
  const day = (name: string) => page.getByRole("gridcell", { name }).getByRole("button");
  await day("Dnes, pondělí, 29. června 2026").focus();
  await page.keyboard.press("ArrowDown");
  await expect(day("pondělí, 6. července 2026")).toBeFocused();
  await expect(page.getByRole("status").filter({ hasText: "červenec 2026" })).toBeVisible();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("gridcell", { selected: true })).toHaveText("6");
  await expect(day("pondělí, 6. července 2026")).toBeFocused();
});
