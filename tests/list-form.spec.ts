import { expect, test } from "./app";

test("a new list is created with its name, icon and colour, once on a double tap", async ({
  app,
  page,
}) => {
  await app.open();
  await page.getByRole("button", { name: "Nový košík" }).click();
  const sheet = page.locator(".routed-sheet");
  await sheet.getByRole("button", { name: "Vytvořit" }).first().click();
  await expect(page.getByText("Zadej název seznamu")).toBeVisible();
  await sheet.getByPlaceholder("Název seznamu").fill(" Na hory ");
  await sheet.getByRole("button", { name: "Změnit barvu košíku" }).click();
  await page.getByRole("radio", { name: "Nebeská" }).click();
  await page.getByRole("button", { name: "Použít" }).click();
  await sheet.getByRole("radio", { name: "4 hvězdičky" }).click();
  await sheet.getByRole("button", { name: "Vytvořit" }).first().dblclick();

  await expect(page.locator(".hero-card")).toContainText("Na hory");
  const { lists } = await app.stored();
  expect(lists.filter(({ name }) => name === "Na hory")).toMatchObject([
    { color: "#5FBFE8", emoji: "🧺", rating: 4, styleByUser: true },
  ]);
});

test("an edited list is saved; a locked one shows why not and asks before closing", async ({
  app,
  page,
}) => {
  await app.open({ at: "/list/l-drogerie/edit" });
  const sheet = page.locator(".routed-sheet");
  const rename = async (name: string) => {
    await sheet.getByPlaceholder("Název seznamu").fill(name);
    await sheet.getByRole("button", { name: "Uložit" }).first().click();
  };
  await rename("Koupelna");
  await expect(page.getByText('Seznam „Koupelna" upraven ✓')).toBeVisible();
  await expect(sheet).toHaveCount(0);

  await page.goto("about:blank");
  await app.open({ at: "/list/l-strecha/edit" });
  await rename("Půda");
  await expect(page.getByText("Košík je zamčený")).toBeVisible();
  await page.keyboard.press("Escape");
  await page.getByText("Zahodit").click();
  await expect(sheet).toHaveCount(0);
});

test("a photo of a new list is there after a reload", async ({ app, page }) => {
  await app.open({ at: "/list/new" });
  const sheet = page.locator(".routed-sheet");
  await sheet.getByPlaceholder("Název seznamu").fill("Chata");
  const chooser = page.waitForEvent("filechooser");
  await sheet.getByRole("button", { name: /galerie/i }).click();
  await (await chooser).setFiles("public/icon-192.png");
  await expect(sheet.locator(".item-photos img")).toHaveCount(1);
  // Dragging a photo moves the photo, not the sheet.
  await sheet.locator(".item-photo").hover({ position: { x: 20, y: 80 } });
  await page.mouse.down();
  await page.mouse.move(60, 800, { steps: 5 });
  await page.mouse.up();
  await sheet.getByRole("button", { name: "Vytvořit" }).first().click();
  await expect(sheet).toHaveCount(0);

  const { lists } = await app.stored();
  const id = lists.find(({ name }) => name === "Chata")?.id;
  await page.goto("about:blank");
  await app.open({ at: `/list/${id}/edit` });
  await expect(sheet.locator(".item-photos img")).toHaveCount(1);
});
