import { expect, test } from "./app";

test("opens a sheet over a page", async ({ app, page }) => {
  await app.open({ rig: true, at: "/list/a" });
  await page.getByRole("link", { name: "/list/a/menu" }).click();
  await expect(page.getByRole("heading", { name: "Menu seznamu" })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Menu seznamu" })).toBeHidden();
  await expect(page.getByRole("heading", { name: "Seznam a" })).toBeVisible();
});
