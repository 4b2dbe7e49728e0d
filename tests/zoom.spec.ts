import { expect, test } from "./app";
import { middleOf } from "./finger";

test.use({ isMobile: true, hasTouch: true });

for (const [place, at, name, direction] of [
  ["a row, and doesn't swipe it", "/list/l-vikend", "Máslo", "x"],
  ["a sheet, and doesn't drag it", "/list/l-vikend/menu", "Zamknout košík", "y"],
] as const) {
  test(`two fingers zoom the page over ${place}`, async ({ app, page }) => {
    await app.open({ at });
    const target = page.getByText(name, { exact: true });
    await expect(target).toBeVisible();
    await expect(page.locator(".splash")).toHaveCount(0);

    const middle = await middleOf(target);
    const devtools = await page.context().newCDPSession(page);
    const touch = (type: "touchStart" | "touchMove" | "touchEnd", distances: number[]) =>
      devtools.send("Input.dispatchTouchEvent", {
        type,
        touchPoints: distances.map((distance, id) => ({
          ...middle,
          [direction]: middle[direction] + distance,
          id,
        })),
      });
    await touch("touchStart", [20]);
    await touch("touchStart", [20, -20]);
    for (let distance = 30; distance <= 120; distance += 10)
      await touch("touchMove", [distance, -distance]);
    await touch("touchEnd", []);

    await expect.poll(() => page.evaluate(() => visualViewport?.scale)).toBeGreaterThan(1);
    await expect(page.locator(".swipeout-opened, [data-sheet-closing]")).toHaveCount(0);
    await expect(target).toBeVisible();
  });
}

test("no field's font is so small that Safari zooms the page on focus", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/map" });
  await page.setViewportSize({ width: 844, height: 390 });
  for (const name of ["Kreslit poznámky", "Vrstvy", "Přejmenovat"])
    await page.getByRole("button", { name, exact: true }).tap();
  for (const name of ["Hledat místo nebo adresu", "Název vrstvy"])
    await expect(page.getByRole("textbox", { name })).toHaveCSS("font-size", "16px");
});
