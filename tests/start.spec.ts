import { expect, type LayoutName, test } from "./app";

for (const layout of ["mobile", "desktop", "desktop-v2"] satisfies LayoutName[]) {
  test(`starts with the stored lists in the ${layout} layout`, async ({ app, page }) => {
    await app.open({ layout });
    await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
  });
}
