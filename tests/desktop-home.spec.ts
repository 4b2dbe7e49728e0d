import { expect, test } from "./app";

test("the desktop's home leads to the active list, to the others and to all of them", async ({
  app,
  page,
}) => {
  await app.open({ layout: "desktop-v2" });
  await expect(page.getByRole("heading", { name: /, Jana$/ })).toBeVisible();
  await page.getByRole("button", { name: "Zobrazit vše" }).click();
  await page.getByRole("tab", { name: "Hotové" }).click();
  await expect(page.locator(".basket")).toHaveCount(1);
  await page.goBack();
  await page.getByRole("button", { name: /Aktivní košík/ }).click();
  await expect(page).toHaveURL(/list\/l-vikend/);
});

test("an empty household is shown the first step", async ({ app, page }) => {
  await app.open({ layout: "desktop", state: { lists: [], activeListId: null } });
  await page.locator(".desk-first").getByRole("button", { name: "Nový košík" }).click();
  await expect(page.getByPlaceholder("Název seznamu")).toBeVisible();
});
