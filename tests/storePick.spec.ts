import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const cardOf = (page: Page) => page.getByRole("dialog", { name: "Okolní obchody" });
const pinsOf = (page: Page) => page.locator(".map-poi-pin");
const hintOf = (page: Page) => page.getByText("Ťukni do mapy — ukážeme okolní prodejny");
const tapMap = (page: Page) =>
  page.getByRole("application", { name: "Mapa" }).click({ position: { x: 150, y: 300 } });

const shop = (name: string, lat: number) => ({ name, lat, lng: 17.26, categoryId: "potraviny" });

test("nearby shops are remembered one by one and all at once", async ({ app, page, server }) => {
  const items = [
    shop("Daleký", 49.56),
    shop("Známý", 49.57),
    shop("<b>Blízký</b>", 49.59),
    shop("<B>blízký</b> ", 49.59),
    shop("", 49.591),
    shop("Střední", 49.58),
  ];
  server.fault("SearchMapyCategories", { reply: { items } });
  const hours = items.slice(0, 4).map(() => ({ hours: "7-21" }));
  server.fault("EnrichPlaceHours", { reply: { items: hours } });
  const known = { id: "s-known", name: "Můj obchod", lat: 49.57, lng: 17.26, photos: [] };
  await app.open({ layout: "mobile", at: "/map?pickStores=1", state: { stores: [known] } });
  await expect(hintOf(page)).toBeVisible();
  await tapMap(page);

  const card = cardOf(page);
  await expect(card.getByRole("listitem")).toHaveText([
    /<b>Blízký<\/b>.*m · 7-21/,
    /Střední/,
    /Známý.*uloženo/,
    /Daleký/,
  ]);
  await expect(pinsOf(page)).toHaveCount(4);
  await expect(pinsOf(page).first()).toHaveAccessibleName("<b>Blízký</b>");

  await card.getByRole("button", { name: "Zapamatovat <b>Blízký</b>" }).press("Enter");
  await expect(page.getByText('„<b>Blízký</b>" zapamatován ✓')).toBeVisible();
  await expect(pinsOf(page)).toHaveCount(3);
  await expect(card.getByRole("button", { name: "Zapamatovat Střední" })).toBeFocused();

  await card.getByRole("button", { name: "Zapamatovat všechny (2)" }).dblclick();
  await expect(page.getByText("Zapamatováno 2 · 1 už bylo uloženo ✓")).toBeVisible();
  await card.getByRole("button", { name: "Otevřít Obchody" }).click();
  await expect(page).toHaveURL(/\/stores$/);
  const synced = async () =>
    (await app.stored()).stores.filter((store) => store.serverId && store.hours === "7-21");
  await expect.poll(synced).toHaveLength(3);
  expect((await app.stored()).stores).toHaveLength(4);
});

test("a pick survives failed calls, and clearing it removes its pins", async ({
  app,
  page,
  server,
}) => {
  app.allowErrors(/status of 500/);
  server.fault("SearchMapyCategories", { status: 500, times: 1 });
  server.fault("EnrichPlaceHours", { status: 500 });
  await app.open({ layout: "desktop-v2", at: "/map?pickStores=1" });
  const card = cardOf(page);
  await expect(hintOf(page)).toBeVisible();
  await page.getByRole("application", { name: "Mapa" }).click();
  await expect(page.getByText("Hledání obchodů se nepodařilo. Zkus to znovu.")).toBeVisible();
  await expect(card.getByRole("button", { name: "Zapamatovat obchody" })).toBeDisabled();

  // A saved shop's pin starts a search too.
  await page.locator(".map-shop-pin").first().dispatchEvent("click");
  await expect(card.getByRole("button", { name: "Zapamatovat Pekárna Zrnko" })).toBeVisible();
  await expect(pinsOf(page)).not.toHaveCount(0);

  await card.getByRole("button", { name: "Zrušit výběr" }).click();
  await expect(hintOf(page)).toBeVisible();
  await expect(pinsOf(page)).toHaveCount(0);
});
