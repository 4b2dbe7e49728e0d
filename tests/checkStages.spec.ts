import type { ListItem } from "../src/state/types";
import { expect, test } from "./app";

test("a stage is renamed, also when the page is left with the field focused", async ({
  app,
  page,
}) => {
  await app.open();
  await page.evaluate(() => {
    location.hash = "#!/settings/check-stages";
  });
  const name = (number: number) => page.getByLabel(`Název fáze ${number}`);
  const add = page.getByRole("button", { name: "+ Přidat fázi" });
  await add.click();
  await add.click();
  await expect(name(2)).toHaveValue("Fáze 2");

  await name(1).fill("  Koupit ");
  await page.keyboard.press("Enter");
  await expect(name(1)).toHaveValue("Koupit");
  await name(2).fill("DOKONČENÍ");
  await page.keyboard.press("Enter");
  await expect(page.getByText("Fáze „DOKONČENÍ“ už je")).toBeVisible();
  await expect(name(2)).toHaveValue("Fáze 2");

  await name(2).fill("Uvařit");
  await page.goBack();
  await expect(name(2)).toBeHidden();
  const { prefs } = await app.stored();
  expect(prefs.checkStages?.map((stage) => stage.name)).toEqual(["Koupit", "Uvařit"]);
});

test("items follow the stage that they are in", async ({ app, page }) => {
  const stage = (name: string) => ({ id: name, name, icon: "" });
  const item = (stageName: string): ListItem => ({ id: stageName, name: "Kuře", stageName });
  const items = [item("Koupit"), item("Uvařit"), item("Ochutnat")];
  await app.open({
    at: "/settings/check-stages",
    state: {
      prefs: { checkStages: [stage("Koupit"), stage("Uvařit"), stage("Ochutnat")] },
      lists: [{ id: "l", name: "Neděle", locked: true, items }],
    },
  });
  const press = (name: string) => page.getByRole("button", { name, exact: true }).click();

  await press("Posunout Koupit níž");
  await page.getByLabel("Název fáze 2").fill("Nakoupit");
  await page.keyboard.press("Enter");
  await press("Ikona fáze Nakoupit");
  await press("Ikona 🍗");
  await press("Použít");
  await press("Smazat fázi Uvařit");
  await press("OK");
  await expect(page.getByLabel("Název fáze 2")).toHaveValue("Ochutnat");

  const { lists, prefs } = await app.stored();
  expect(prefs.checkStages?.map(({ name, icon }) => name + icon)).toEqual([
    "Nakoupit🍗",
    "Ochutnat",
  ]);
  expect(lists[0]?.items.map(({ stageName, stageIcon }) => [stageName, stageIcon || null])).toEqual(
    [
      ["Nakoupit", "🍗"],
      [null, null],
      ["Ochutnat", null],
    ],
  );
});
