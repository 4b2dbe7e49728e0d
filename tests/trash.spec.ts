import { expect, test } from "./app";

test("a trashed list is restored or purged", async ({ app, page }) => {
  await app.open({ at: "/trash" });
  const entry = (name: string) => page.locator(".trash-entry", { hasText: name });
  await expect(entry("Lyže")).toContainText("zmizí za");
  await entry("Lyže").getByRole("button", { name: "Vrátit" }).click();
  await expect(entry("Lyže")).toHaveCount(0);

  await page.getByRole("button", { name: "Vysypat koš" }).click();
  await page.getByText("OK", { exact: true }).click();
  await expect(page.getByText("Koš je prázdný")).toBeVisible();
  const { lists, trash } = await app.stored();
  expect(lists.some(({ name }) => name.includes("Lyže"))).toBe(true);
  expect(trash).toEqual([]);
});

test("desktop-v2 shows lists, recipes and places in one trash", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/trash" });
  const row = (name: string) => page.locator(".ds-row", { hasText: name });
  const chip = await row("Bábovka").locator(".ds-chip", { hasText: "Recept" }).boundingBox();
  const heading = await page.getByText("Typ", { exact: true }).boundingBox();
  expect(chip?.x).toBe(heading?.x);
  await row("Bábovka").hover();
  await row("Bábovka").getByRole("button", { name: "Obnovit" }).click();
  await expect(page.getByText("„Bábovka“ obnoven")).toBeVisible();
  await row("Půjčovna kol").hover();
  await row("Půjčovna kol").getByRole("button", { name: "Smazat" }).click();
  await page.getByRole("button", { name: "Smazat nadobro" }).click();
  await expect(row("Půjčovna kol")).toHaveCount(0);
  const { recipes, mapPlaceTrash } = await app.stored();
  expect(recipes.some(({ name }) => name === "Bábovka")).toBe(true);
  expect(mapPlaceTrash).toEqual([]);
});

test("a double tap restores one row only, not the next one that moves up", async ({
  app,
  page,
}) => {
  await app.open({ layout: "desktop-v2", at: "/trash" });
  const rows = page.locator(".ds-row.trash-row");
  await rows.first().hover();
  const count = await rows.count();
  await rows.first().getByRole("button", { name: "Obnovit" }).dblclick();
  await expect(rows).toHaveCount(count - 1);
});
