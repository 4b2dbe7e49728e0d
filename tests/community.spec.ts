import type { Page } from "@playwright/test";
import sharp from "sharp";
import { household, tripList } from "../dev/household";
import { expect, test } from "./app";

const withTrip = (fields = {}) => ({ lists: [...household.lists, { ...tripList, ...fields }] });
const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
const cards = (page: Page) => page.locator(".page-current .community-card");
const sheet = (page: Page) => page.locator(".routed-sheet.modal-in");
const showEnd = (page: Page) => page.locator(".community-more").scrollIntoViewIfNeeded();

test("the catalogue pages past a failure and a new publication", async ({ app, page, server }) => {
  app.allowErrors(/status of 503/);
  await app.open({ at: "/community", state: withTrip() });
  await expect(cards(page)).toHaveCount(20);

  server.fault("GetCommunityLists", { status: 503, reply: {}, times: 1 });
  await showEnd(page);
  await expect(page.getByText("Komunitu se nepodařilo načíst")).toBeVisible();
  await expect(cards(page)).toHaveCount(20);

  server.call("community/PublishShoppingList", { shoppingListId: 80, acceptRules: true });
  await cards(page).first().click({ trial: true });
  await showEnd(page);
  await expect(cards(page)).toHaveCount(39);
  await showEnd(page);
  await expect(cards(page)).toHaveCount(45);
  expect(server.requests("GetCommunityLists").map(({ body }) => body)).toMatchObject(
    [0, 20, 20, 40].map((skip) => ({ skip })),
  );
});

test("a reader finds a list, rates it, keeps it and copies it", async ({ app, page, server }) => {
  app.allowErrors(/status of 503/);
  await app.open({ at: "/community" });
  await button(page, "Hledat").click();
  await button(page, "Nejlépe hodnocené").press("Escape");
  await expect(page.locator(".community-search")).toHaveCount(0);
  await button(page, "Hledat").click();
  await page.getByRole("textbox", { name: "Hledat v Komunitě" }).fill("kavarny na vino");
  await expect(page.locator(".community-search .community-card")).toHaveCount(1);
  await page.locator(".community-search .card-link").click();

  const thumbs = page.getByRole("group", { name: "Hodnocení místa Čítárna" });
  await thumbs.getByRole("button", { name: "Palec nahoru" }).click();
  await expect(thumbs.getByRole("button", { name: "Zrušit palec nahoru" })).toHaveText("1");

  // The last brief is pending at first, and arrives by polling.
  await expect(page.locator(".community-place").last()).toContainText("Ukázkový rozbor");

  server.fault("SetCommunityListFavorite", { status: 503, reply: {}, times: 1 });
  await button(page, "Do oblíbených").click();
  await expect(page.getByText("Oblíbení se neuložilo")).toBeVisible();
  // A reply without places must not empty the page.
  const list = { isFavorite: true, places: null };
  server.fault("SetCommunityListFavorite", { reply: { list } });
  await button(page, "Do oblíbených").click();
  await expect(page.getByText("V oblíbených", { exact: true })).toBeVisible();
  await expect(page.locator(".community-place")).toHaveCount(6);

  await button(page, "Menu košíku").click();
  await button(page, "Nahlásit obsah").click();
  await button(page, "Reklama nebo spam").click();
  await expect(page.getByText("Díky, nahlášení jsme přijali")).toBeVisible();
  await expect(page.locator(".routed-sheet")).toHaveCount(0);

  await button(page, "Menu košíku").click();
  await button(page, "Zkopírovat").click();
  await expect(page.getByText("Zkopírováno · 6 míst")).toBeVisible();
  await expect(page).toHaveURL(/#!\/list\//);
  const { lists, activeListId } = await app.stored();
  const copy = lists.find(({ id }) => id === activeListId);
  expect(copy).toMatchObject({ name: "Kavárny na Vinohradech", source: "community" });
  expect(copy?.items[0]).toMatchObject({ name: "Kavárna Pod Lampou", lat: expect.any(Number) });
});

test("publishing waits for a deletion, and a withdrawal ends it", async ({ app, page, server }) => {
  app.allowErrors(/status of 503/);
  const secret = { id: "secret", serverId: 8009, name: "Naše chata", lat: 49.6, lng: 17.2 };
  const items = [...tripList.items, { ...secret, removedAt: Date.now() + 60_000 }];
  await app.open({ at: "/list/l-vylet/menu", state: withTrip({ items }) });
  const publicLists = () => server.call("community/GetCommunityLists", { search: "jana_z" }, "u3");
  const recover = server.fault("DeleteShoppingListItem", { status: 503 });

  await page.getByRole("switch", { name: "Zveřejnit v Komunitě" }).click();
  await button(page, "Publikovat").click();
  await expect(page.getByRole("checkbox")).toHaveAttribute("aria-invalid", "true");
  await page.getByRole("checkbox").check();
  await button(page, "Publikovat").click();
  await expect(page.getByText("Seznam se ještě ukládá na server")).toBeVisible();
  expect(server.requests("PublishShoppingList")).toEqual([]);
  recover();

  server.switches.moderationRefusal = [];
  await button(page, "Publikovat").click();
  await expect(sheet(page)).toContainText("Komunita košík nepřijala");
  server.switches.moderationRefusal = [{ code: "MODERATION_UNAVAILABLE", message: "Zkus to pak." }];
  await button(page, "Publikovat").click();
  await expect(sheet(page)).toContainText("Kontrola teď neběžíZkus to pak.");

  server.switches.moderationRefusal = undefined;
  await button(page, "Publikovat").click();
  await expect(page.getByText("Košík je v Komunitě")).toBeVisible();
  await expect(page.locator(".routed-sheet")).toHaveCount(0);
  expect(publicLists()).toMatchObject({ lists: [{ placeCount: 3, isWithdrawn: false }] });

  server.call("shopping-lists/UpdateShoppingList", { id: 80, model: { name: "Olomouc <b>" } });
  await button(page, /^Menu/).click();
  await page.getByRole("switch", { name: "Publikovat znovu" }).click();
  server.switches.moderationRefusal = [];
  await button(page, "Publikovat znovu").click();
  await expect(sheet(page)).toContainText("zůstane v Komunitě dosavadní verze");
  await button(page, "Stáhnout").click();
  await expect(page.locator(".dialog")).toContainText("košík „Olomouc <b>“ z Komunity");
  await page.locator(".dialog").getByRole("button", { name: "Stáhnout" }).click();
  await expect(page.getByText("Košík už v Komunitě není")).toBeVisible();
  expect(publicLists()).toMatchObject({ lists: [{ isWithdrawn: true }] });
});

for (const staysOnDevice of [false, true]) {
  test(`a place's photo ${staysOnDevice ? "stays on the device" : "is published"}, as the sheet says`, async ({
    app,
    page,
    server,
  }) => {
    const prefs = { ...household.prefs, localPhotosOnly: staysOnDevice };
    await app.open({ at: "/list/l-vylet", state: { ...withTrip(), prefs } });
    await button(page, "Detail položky Kino Oko").click();
    const chooser = page.waitForEvent("filechooser");
    await button(page, "🖼️ Z galerie").press("Enter");
    const create = { width: 40, height: 30, channels: 3, background: "red" } as const;
    const buffer = await sharp({ create }).png().toBuffer();
    await (await chooser).setFiles({ name: "kino.png", mimeType: "image/png", buffer });
    await expect(sheet(page).locator(".item-photo img")).toHaveCount(1);
    await button(page, "Uložit").last().press("Enter");
    await expect(page.locator(".routed-sheet")).toHaveCount(0);

    await button(page, /^Menu/).click();
    await page.getByRole("switch", { name: "Zveřejnit v Komunitě" }).click();
    await expect(page.locator(".publish-scope")).toContainText(
      staysOnDevice ? "Fotky zůstanou jen v tomto zařízení." : "fotky z tohoto zařízení",
    );
    await page.getByRole("checkbox").check();
    await button(page, "Publikovat").click();
    await expect(page.getByText("Košík je v Komunitě")).toBeVisible();
    const [{ id }] = server.call("community/GetCommunityLists", { search: "jana_z" }, "u3").lists;
    const { places } = server.call("community/GetCommunityListById", { id }, "u3").list;
    expect(places[2].photos).toHaveLength(staysOnDevice ? 0 : 1);

    await button(page, /^Menu/).click();
    await page.getByRole("switch", { name: "Zveřejnit v Komunitě" }).click();
    await expect(page.locator(".publish-scope")).toContainText("Zůstanou tam, i když je tu smažeš");
  });
}

test("a stranger's place opens on the map, as text", async ({ app, page, server }) => {
  const name = '<a href="//example.com">U Černého vola</a>';
  const photos = [
    "http://example.com/a.png",
    "data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg'/>",
  ];
  const places = [
    { id: 1, name, note: "<i>Tip</i>", lat: 50.08, lng: 14.39, photos },
    { id: 2, name: "Bez polohy" },
  ];
  server.fault("GetCommunityListById", { reply: { list: { id: 7, title: "Hospody", places } } });
  await app.open({ at: "/community/7" });
  await button(page, "Zobrazit Bez polohy v mapě").click();
  await expect(page.getByText("U místa chybí souřadnice")).toBeVisible();

  await expect(page.locator(".item-photo")).toHaveCount(1);
  await page.locator(".item-photo__open").click();
  await button(page, "Zavřít").click();
  await expect(page).toHaveURL(/community\/7$/);

  await button(page, `Zobrazit ${name} v mapě`).press("Enter");
  const card = page.getByRole("dialog", { name: `Místo ${name}` });
  await expect(card).toContainText("<i>Tip</i>");
  await card.getByRole("button", { name: "Zavřít" }).click();
  await page.locator(".map-mark-pin").click();
  await expect(card).toBeVisible();
  await expect(page.locator('a[href*="example.com"]')).toHaveCount(0);
});

test("the catalogue's map paints its pins and leads to their lists", async ({
  app,
  page,
  server,
}) => {
  const list = { communityListId: 5, listTitle: "Se psem", listEmoji: "🐕", isWithdrawn: true };
  const places = [{ id: 1, name: "Psí louka", lat: 50.08, lng: 14.39, ...list }];
  server.fault("GetCommunityMapPlaces", { reply: { places } });
  await app.open({ at: "/map?communityCatalog=1" });
  await expect(page.locator(".community-pin-canvas")).toBeAttached();
  await expect(page.locator(".map-mark-pin")).toHaveCount(0);

  const map = page.getByRole("application", { name: "Mapa" });
  const { width, height } = (await map.boundingBox())!;
  await map.click({ position: { x: width / 2, y: height / 2 - 22 } });
  const card = page.getByRole("dialog", { name: "Místo Psí louka" });
  await expect(card).toContainText("Autor košík stáhl z Komunity");
  await card.getByRole("button", { name: "🐕 Se psem" }).click();

  await expect(page.getByText("Autor tenhle košík stáhl z Komunity.")).toBeVisible();
  await expect(page.getByRole("button", { name: /Palec|Do oblíbených/ })).toHaveCount(0);
  await button(page, "Menu košíku").click();
  await expect(sheet(page).getByRole("switch")).toBeVisible();
  await expect(sheet(page).getByRole("button", { name: /Zkopírovat|Nahlásit/ })).toHaveCount(0);
});
