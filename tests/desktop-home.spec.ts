import { expect, test } from "./app";

test("the desktop home links to the list opened last, the other lists and the baskets page", async ({
  app,
  page,
}) => {
  await app.open({ layout: "desktop-v2" });
  await expect(page.getByRole("heading", { name: /, Jana$/ })).toBeVisible();
  await page.getByRole("button", { name: "Zobrazit vše" }).click();
  await page.getByRole("tab", { name: "Hotové" }).click();
  await expect(page.locator(".basket")).toHaveCount(1);
  await page.goBack();
  const active = page.getByRole("button", { name: /Aktivní košík/ });
  await active.click();
  await expect(page).toHaveURL(/list\/l-vikend/);

  const menu = page.getByRole("complementary", { name: "Hlavní menu" });
  await menu.getByRole("button", { name: "Drogerie" }).click();
  await menu.getByRole("button", { name: "Domů" }).click();
  await expect(active).toContainText("Drogerie");
});

test("an empty household sees the first-list hint", async ({ app, page }) => {
  await app.open({ layout: "desktop", state: { lists: [], activeListId: null } });
  await page.locator(".desk-first").getByRole("button", { name: "Nový košík" }).click();
  await expect(page.getByPlaceholder("Název seznamu")).toBeVisible();
});

test("a countdown opens its item, also in a long list", async ({ app, page }) => {
  const items = Array.from({ length: 600 }, (_, position) => ({
    id: `i${position}`,
    name:
      position % 5 ? `Položka ${position}` : `Položka ${position} ${"na dva řádky ".repeat(12)}`,
    sortOrder: position,
  }));
  const occurAt = new Date(Date.now() + 9e7).toISOString();
  const cake = { id: "dort", name: "Dort", sortOrder: 550.5, countdownEnabled: true, occurAt };
  const list = { id: "l", name: "Oslava", items: [...items, cake] };
  await app.open({ layout: "desktop-v2", state: { lists: [list] } });
  await page.getByRole("button", { name: /^Dort/ }).click();
  const row = page.locator(".basket-item", { hasText: "Dort" });
  // The highlight is too brief for a polling assertion.
  await page.waitForFunction(() => document.querySelector(".basket-item.is-flashed"));
  await expect(row).not.toHaveClass(/is-flashed/);
  await expect(row).toBeInViewport();
});
