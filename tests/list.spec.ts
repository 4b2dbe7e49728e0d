import type { Page } from "@playwright/test";
import { household } from "../dev/household";
import type { ListItem, ShoppingList } from "../src/state/types";
import { expect, test } from "./app";

const item = (id: string, more: Partial<ListItem> = {}): ListItem => ({ id, name: id, ...more });
const weekend = (more: Partial<ShoppingList>) => ({
  lists: [{ id: "l", name: "Víkend", items: [], ...more }],
});
const title = (page: Page) => page.getByRole("banner").getByRole("heading");
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });
const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

const shopping = [
  ...["Mléko", "Chléb", "Máslo", "Jablka", "Vejce"],
  ...["Rohlíky", "Sýr", "Rajčata", "Káva", "Toaletní papír"],
];

test("quick-added items are stored and can be ticked", async ({ app, page }) => {
  await app.open({ at: "/list/l", state: { ...weekend({}), prefs: { quickAdd: true } } });
  await expect(page.getByText("Žádné položky")).toBeVisible();
  await page.getByLabel("Název nové položky").click();
  for (const name of shopping) {
    await page.keyboard.type(name);
    await page.keyboard.press("Enter");
  }
  await page.keyboard.press("Enter");
  await expect(page.getByRole("listitem")).toHaveCount(10);
  await page.reload();
  for (const name of shopping) await expect(row(page, name)).toBeVisible();
  await expect(page.getByRole("banner")).toContainText("10 položek · 0% hotovo");

  for (const name of shopping.slice(0, 3)) await row(page, name).click();
  await expect(page.getByRole("banner")).toContainText("30% hotovo");
  await row(page, "Chléb").click();
  await expect(page.getByRole("banner")).toContainText("20% hotovo");
});

test("a list can be used offline, and with full storage", async ({ app, page, context }) => {
  await app.open({ at: "/basket", state: { prefs: { quickAdd: true } } });
  const field = page.getByLabel("Název nové položky");
  const add = async (name: string) => {
    await field.fill(name);
    await page.keyboard.press("Enter");
    await expect(row(page, name)).toBeVisible();
  };
  await expect(field).toBeVisible();
  // Without its service worker the page can't fetch lazy chunks offline.
  app.allowErrors(/ERR_INTERNET_DISCONNECTED|Lazy route chunk/);
  await context.setOffline(true);
  await add("Skořice");
  expect((await app.stored()).basket.items.at(-1)?.name).toBe("Skořice");
  await page.evaluate(() => {
    Storage.prototype.setItem = () => {
      throw new DOMException("full", "QuotaExceededError");
    };
  });
  await add("Hřebíček");
  await expect(page.getByText("Úložiště zařízení je plné")).toBeVisible();
});

test("a locked list can be ticked, a trashed one is read-only", async ({ app, page }) => {
  const items = [item("Mléko"), item("Chléb")];
  const deletedAt = new Date().toISOString();
  await app.open({
    at: "/list/l",
    state: {
      ...weekend({ items, locked: true }),
      trash: [{ id: "old", name: "Loni", items, deletedAt }],
      prefs: { quickAdd: true },
    },
  });
  await row(page, "Mléko").click();
  await expect(page.getByRole("banner")).toContainText("50% hotovo");
  await expect(page.getByLabel("Název nové položky")).toBeHidden();

  await page.evaluate(() => {
    location.hash = "#!/list/old?from=trash";
  });
  await expect(title(page)).toContainText("Loni (v koši)");
  await row(page, "Mléko").click();
  await expect(page.getByText("Košík je v koši — nejdřív ho vrať")).toBeVisible();
  await expect(page.getByRole("banner")).toContainText("0% hotovo · v koši");
});

test("a removed item is restored from the list's history", async ({ app, page }) => {
  const removed = [item("Dort", { qty: "2 ks" }), item("Mouka", { parentId: "Dort" })];
  const entry = { id: "rm", removedAt: Date.now() - 3_600_000, rootId: "Dort", items: removed };
  const state = weekend({ items: [item("Mléko")], removedItems: [entry] });
  await app.open({ at: "/list/l/history", state });
  await expect(row(page, "Dort")).toContainText("2 ks · 1 podpoložka · smazáno před 1 h · ");
  await page.getByRole("button", { name: "Vrátit" }).click();
  await expect(page.getByText("Vráceno: Dort")).toBeVisible();
  await expect(page.getByText("Z tohoto košíku jsi ještě nic nesmazal")).toBeVisible();
  await page.getByRole("button", { name: "Zavřít" }).last().click();
  await expect(row(page, "Dort")).toBeVisible();
});

test("the history of a locked list is read-only", async ({ app, page }) => {
  const entry = { id: "rm", removedAt: Date.now(), rootId: "Dort", items: [item("Dort")] };
  await app.open({
    at: "/list/l/history",
    state: weekend({ locked: true, removedItems: [entry] }),
  });
  await expect(page.getByText("Košík je zamčený — nejdřív ho odemkni")).toBeVisible();
  await expect(page.getByRole("button", { name: "Vrátit" })).toBeDisabled();
});

test("a long description expands", async ({ app, page }) => {
  const description = "Chleba vzít u pekaře na náměstí, ne v samoobsluze. ".repeat(8);
  await app.open({ at: "/list/l", state: weekend({ description }) });
  const text = page.getByText("Chleba vzít u pekaře");
  const height = async () => (await text.boundingBox())?.height ?? 0;
  const folded = await height();
  await button(page, "víc").click();
  await expect(button(page, "méně")).toHaveAttribute("aria-expanded", "true");
  expect(await height()).toBeGreaterThan(folded);
  await text.click();
  await expect(button(page, "víc")).toBeVisible();
});

test("sub-items have their own page, and Back goes up one level at a time", async ({
  app,
  page,
}) => {
  const items = [
    item("Dort"),
    item("Krém", { parentId: "Dort", checked: true, price: 80 }),
    item("Smetana", { parentId: "Krém", checked: true }),
  ];
  await app.open({ at: "/list/l/item/Kr%C3%A9m", state: weekend({ items }) });
  await expect(title(page)).toHaveText("Krém");
  await button(page, "Zpět").click();
  await expect(title(page)).toHaveText("Dort");
  await expect(page.getByRole("banner")).toContainText(
    "Podpoložky · 1 položek · 80 Kč · 100% hotovo",
  );
  await button(page, "Zpět").click();
  await expect(title(page)).toContainText("Víkend");
});

test("with sub-items switched off, their page redirects to the list", async ({ app, page }) => {
  const state = { ...weekend({ items: [item("Dort")] }), prefs: { subItems: false } };
  await app.open({ at: "/list/l/item/Dort", state });
  await expect(title(page)).toContainText("Víkend");
  await expect(page).toHaveURL(/list\/l$/);
});

test("the classic desktop filters by open and ticked items", async ({ app, page }) => {
  const items = [item("Mléko"), item("Chléb"), item("Sůl", { checked: true })];
  await app.open({ layout: "desktop", at: "/list/l", state: weekend({ items }) });
  await page.getByRole("tab", { name: "K nákupu 2" }).click();
  await expect(row(page, "Sůl")).toBeHidden();
  await expect(row(page, "Mléko")).toBeVisible();
  await page.getByRole("tab", { name: "Hotové 1" }).click();
  await expect(row(page, "Sůl")).toBeVisible();
  await expect(row(page, "Mléko")).toBeHidden();
});

test("shows a not-found state for an unknown list", async ({ app, page }) => {
  await app.open({ at: "/list/neznamy" });
  await expect(page.getByText("Seznam nenalezen")).toBeVisible();
  await expect(button(page, "Přidat položku")).toBeHidden();
  await button(page, "Zpět").click();
  await expect(title(page)).toContainText("Jana");
});

test("a guest ticks and adds, but not to a locked list", async ({ app, page, server, context }) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  const shared = (serverId: number, locked: boolean) => ({
    id: `l${serverId}`,
    serverId,
    name: "Víkend",
    locked,
    items: [
      item("Mléko", { id: "milk", serverId }),
      item("Bez laktózy", { serverId: serverId + 10, parentId: "milk" }),
    ],
  });
  server.seed({ ...household, lists: [shared(1, false), shared(2, true)] });
  const at = (shoppingListId: number) =>
    `/s/${server.call("shopping-lists/GenerateShareLink", { shoppingListId }).token}`;
  const state = { auth: { mode: "none" as const, user: null } };
  await app.open({ at: at(1), state });
  await expect(page.getByText("Košík sdílí Jana Nováková")).toBeVisible();
  await expect(button(page, "Přidat kategorii")).toBeDisabled();
  await row(page, "Mléko").click();
  await expect(page.getByRole("banner")).toContainText("2 položek · 100% hotovo");
  await button(page, "Přidat položku").click();
  await expect(page.getByLabel("Název položky")).toBeFocused();
  await page.keyboard.type(" Chléb ");
  await page.keyboard.press("Enter");
  await expect(row(page, "Chléb")).toBeVisible();
  await button(page, "Přidat položku").click();
  await page.evaluate(() => navigator.clipboard.writeText("Kolíčky\nSirky"));
  await page.keyboard.press("ControlOrMeta+v");
  await page.keyboard.press("Enter");
  await expect(row(page, "Kolíčky")).toBeVisible();
  await expect(row(page, "Sirky")).toBeVisible();

  await app.open({ at: at(2), state });
  await expect(row(page, "Chléb")).toBeHidden();
  await expect(row(page, "Mléko")).toBeVisible();
  await expect(button(page, "Přidat položku")).toBeHidden();
  await button(page, "Přihlásit se").click();
  await expect(page.getByLabel("Heslo")).toBeVisible();
});
