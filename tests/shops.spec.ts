import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
const card = (page: Page, name: string) => page.getByRole("article", { name });
const atBakery = { geolocation: { latitude: 49.5906, longitude: 17.2611 } };

test("a new shop keeps its form under another sheet, and is filled from the web", async ({
  app,
  page,
}) => {
  await app.open({ at: "/stores" });
  await button(page, "Přidat obchod").click();
  await button(page, "Přidat").click();
  await expect(page.getByText("Zadej název obchodu")).toBeVisible();
  await page.getByLabel("Název", { exact: true }).fill("Pekárna Zrnko");
  await expect(page.getByText("Navrženo: Pekárna")).toBeVisible();
  await page.getByLabel("Hledat symbol").press("Enter");
  await button(page, "Nová kategorie").click();
  await expect(page.getByRole("dialog", { name: /kategorie/ })).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(page.getByRole("dialog", { name: /kategorie/ })).toBeHidden();
  await button(page, "Přidat").dblclick();
  await expect(card(page, "Pekárna Zrnko")).toContainText(/Mlýnská 6.*6:00–18:00.*\+420/);

  await button(page, "Odstranit Pekárna Zrnko").click();
  await button(page, "OK").click();
  await expect(card(page, "Pekárna Zrnko")).toHaveCount(0);
});

test("saving a shop sends only what was touched", async ({ app, page, server }) => {
  const stores = [{ id: "s", serverId: 1, name: "Večerka Na Rohu", photos: ["p"] }];
  await app.open({ at: "/stores", layout: "desktop-v2", state: { stores } });
  await page.getByTestId("shop-row-s").click();
  await expect(page.getByLabel("Adresa (volitelné)")).toHaveValue("Školní 2, Olomouc");
  await expect.poll(() => server.requests("UpdateStore")).toHaveLength(1);
  await page.getByLabel("Název", { exact: true }).fill("u Nováků");
  await page.keyboard.press("Enter");
  await expect
    .poll(() => server.requests("UpdateStore")[1]?.body)
    .toEqual({ id: 1, model: { name: "u Nováků", short: "U" } });

  await page.getByTestId("shop-remove-s").click();
  await page.getByTestId("shop-remove-confirm").click();
  await expect(page.getByTestId("shops-empty-state")).toBeVisible();
});

test("a deal goes to the active list once, also by a double click", async ({ app, page }) => {
  const deal = { emoji: "🧈", until: "do 5. 1.", priceBefore: 50, priceNow: 35 };
  const deals = [
    { ...deal, id: "a", name: "Máslo", shop: "Albert" },
    { ...deal, id: "b", name: "Sádlo", shop: "Lidl" },
  ];
  await app.open({ at: "/deals", state: { deals } });
  await button(page, "Lidl").click();
  await expect(page.getByRole("article")).toContainText(["−30 %"]);
  await button(page, "Do seznamu").dblclick();
  await expect(page.getByText('„Sádlo" přidáno do aktivního seznamu ✓')).toBeVisible();
  const added = async () =>
    (await app.stored()).lists.flatMap(({ items }) => items.filter(({ name }) => name === "Sádlo"));
  await expect.poll(added).toHaveLength(1);
});

test("the overview of a place collapses before it closes", async ({ app, page }) => {
  const items = [
    {
      id: "i",
      name: "Pekárna Zrnko",
      addr: "Mlýnská 6",
      category: "bakery",
      source: "mapPlace",
      lat: 49.5906,
      lng: 17.2611,
    },
  ];
  await app.open({ at: "/list/a", state: { lists: [{ id: "a", name: "Výlet", items }] } });
  await button(page, "Přehled místa Pekárna Zrnko").click();
  const sheet = page.getByRole("dialog", { name: "Přehled místa Pekárna Zrnko" });
  await expect(button(page, "Analyzovat místo")).toBeVisible();
  await button(page, "Analyzovat místo").click();
  await expect(button(page, "Sbalit na třetinu")).toBeVisible();
  await page.goBack();
  await expect(button(page, "Roztáhnout na celou obrazovku")).toBeVisible();
  await page.keyboard.press("Escape");
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL(/list\/a$/);
});

test.describe("with a position", () => {
  test.use({ ...atBakery, permissions: ["geolocation"] });

  test("'Co je tu?' names the place, then its hours, then its brief", async ({ app, page }) => {
    await app.open();
    await button(page, "Co je tu?").click();
    const overlay = page.getByRole("dialog", { name: "Co je tu?" });
    await expect(overlay).toContainText(/Pekárna Zrnko.*6:00–18:00/);
    await button(page, "Analyzovat místo").click();
    await expect(overlay.getByText("Rozbor právě teď")).toBeVisible();
    await overlay.getByRole("img", { name: "Vchod" }).scrollIntoViewIfNeeded();
    await expect(overlay.getByRole("img", { name: "Vchod" })).toHaveJSProperty("naturalWidth", 640);
    await page.goBack();
    await expect(overlay).toBeHidden();
  });
});
