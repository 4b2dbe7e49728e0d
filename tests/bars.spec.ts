import type { Page } from "@playwright/test";
import { expect, test } from "./app";
import { expectAddress, expectPage, openRoute } from "./pages";

const phone = ".bottom-nav";
const dock = ".desk-dock";
// A list has a switch of its own in its page.
const deskSwitch = ".desk-cart-switch:not(.page *)";

/** Names of the bar's page-specific buttons. The selected tab or view is prefixed with "*". */
const offered = (page: Page, bar: string) =>
  page
    .locator(`${bar} button:not([inert], .fab-voice, [class*=whats-here])`)
    .evaluateAll((buttons) =>
      buttons.map((button) => {
        const isChosen = button.matches("[aria-current=page], [aria-selected=true]");
        return (isChosen ? "*" : "") + (button.ariaLabel ?? button.textContent);
      }),
    );

const readIn = "Nahrát účtenku, seznam nebo recept";
const readPlacesIn = "Přidat místa z fotky, galerie nebo PDF";
const listViews = ["Seznam", "Mapa", "Kalendář"];
const starred = (names: string[], chosen: string) =>
  names.map((name) => (name === chosen ? `*${name}` : name));

test("the bottom bar shows each page's tabs and quick actions", async ({ app, page }) => {
  const tabs = ["Domů", "Seznam", "Komunita", "Mapa", "Kalendář"];
  const weekend = { id: "l-vikend" };
  await app.open();
  await expectPage(page, "home", "/");

  const pages: [route: string, params: unknown, names: string[]][] = [
    ["home", undefined, [...starred(tabs, "Domů"), readIn, "Nový seznam"]],
    ["basket", undefined, [...starred(tabs, "Seznam"), "Přidat kategorii", "Přidat položku"]],
    ["calendar", undefined, [...starred(tabs, "Kalendář"), "Nový úkol"]],
    [
      "detail",
      weekend,
      [...starred(listViews, "Seznam"), "Přidat kategorii", readIn, "Přidat položku"],
    ],
    [
      "subitems",
      { listId: "l-vikend", itemId: "l-vikend-maslo" },
      [...starred(listViews, "Seznam"), "Přidat kategorii", readIn, "Přidat podpoložku"],
    ],
    ["cartCalendar", weekend, [...starred(listViews, "Kalendář"), readIn, "Nový úkol"]],
    ["mapPlaces", { listId: "l-vikend" }, [...starred(listViews, "Mapa"), readIn]],
    ["detail", { id: "l-strecha" }, [...starred(listViews, "Seznam"), readIn]],
    ["detail", { id: "l-lyze", from: "trash" }, []],
    ["mapPlaces", undefined, ["Seznam", "*Mapa", "Sdílet mapu", readPlacesIn]],
    ["mapPlaces", { pickStores: true }, []],
    ["recipes", undefined, ["Nový recept"]],
    ["recipeDetail", "deleted", []],
    ["communityDetail", { id: "7" }, ["*Seznam", "Mapa"]],
    ["categories", undefined, []],
  ];
  for (const [route, params, names] of pages) {
    await openRoute(page, route, params);
    await expect.poll(() => offered(page, phone), route).toEqual(names);
    await expect(page.locator("html")).toHaveClass(names.length ? /^(?!.*nav-off)/ : /nav-off/);
    const dictates = names.length > 0 && route !== "communityDetail";
    await expect(page.locator(".fab-whats-here"), route).toHaveCount(Number(names.length > 0));
    await expect(page.locator(".fab-voice"), route).toHaveCount(Number(dictates));
  }
});

test("the classic desktop shows each page's view switch and dock", async ({ app, page }) => {
  await app.open({ layout: "desktop" });
  await expectPage(page, "home", "/");
  const pages: [route: string, params: unknown, views: string[], actions: string[]][] = [
    ["home", undefined, [], ["Nový seznam", readIn]],
    ["basket", undefined, [], ["Přidat kategorii", "Přidat položku"]],
    ["detail", { id: "l-vikend" }, [], ["Přidat kategorii", "Přidat položku", readIn]],
    ["mapPlaces", { listId: "l-vikend" }, starred(listViews, "Mapa"), []],
    ["cartCalendar", "l-vikend", starred(listViews, "Kalendář"), ["Nový úkol", readIn]],
    ["mapPlaces", undefined, ["Seznam", "*Mapa"], [readPlacesIn, "Sdílet mapu"]],
    ["mapPlaces", { pickStores: true }, [], []],
    ["recipes", undefined, [], ["Nový recept", readIn]],
    ["community", undefined, ["*Seznam", "Mapa"], []],
    ["categories", undefined, [], []],
  ];
  for (const [route, params, views, actions] of pages) {
    await openRoute(page, route, params);
    await expect.poll(() => offered(page, deskSwitch), route).toEqual(views);
    await expect.poll(() => offered(page, dock), route).toEqual(actions);
    if (actions.length > 0 && route !== "mapPlaces") {
      const shown = await page.locator(".page-current").boundingBox();
      const dockBox = await page.locator(dock).boundingBox();
      expect(shown!.y + shown!.height, `${route} ends above the dock`).toBeLessThan(dockBox!.y);
    }
  }
});

const press = (page: Page, name: string) => {
  const bar = page.locator(phone);
  const tab = bar.getByRole("tab", { name, exact: true });
  return bar.getByRole("button", { name, exact: true }).or(tab).click();
};

const sheet = (page: Page) => page.locator(".sheet-modal");

test("quick actions open sheets for the current page", async ({ app, page }) => {
  await app.open({ at: "/list/l-vikend/item/l-vikend-maslo" });
  for (const [name, address] of [
    ["Přidat kategorii", "/categories/pick?listId=l-vikend&parentId=l-vikend-maslo"],
    [readIn, "/import"],
  ] as const) {
    await press(page, name);
    await expect(sheet(page)).toBeVisible();
    await expectAddress(page, address);
    expect(await offered(page, phone)).toContain("Přidat podpoložku");
    await page.goBack();
    await expect(sheet(page)).toBeHidden();
  }
});

test("the view switch changes views, and resets at the next visit", async ({ app, page }) => {
  await app.open({ at: "/list/l-vikend" });
  await press(page, "Mapa");
  await expectAddress(page, "/map?listId=l-vikend");
  await press(page, "Kalendář");
  await expectAddress(page, "/list/l-vikend/calendar");
  await press(page, "Seznam");
  await expectAddress(page, "/list/l-vikend");

  await openRoute(page, "recipeDetail", "rc-palacinky");
  await press(page, "Postup");
  await press(page, "Přidat postup");
  await expectAddress(page, "/recipes/rc-palacinky/row/step/new");
  await page.goBack();
  await expect(sheet(page)).toBeHidden();
  expect(await offered(page, phone)).toContain("*Postup");

  await openRoute(page, "mapPlaces");
  await press(page, "Seznam");
  await expect.poll(() => offered(page, phone)).toContain("Nová kategorie míst");
  await openRoute(page, "recipeDetail", "rc-palacinky");
  await expect.poll(() => offered(page, phone)).toContain("*Ingredience");
  await openRoute(page, "mapPlaces");
  await expect.poll(() => offered(page, phone)).toContain("*Mapa");
});

test("the community map replaces the catalogue in the history", async ({ app, page }) => {
  await app.open({ at: "/basket" });
  await expectPage(page, "basket", "/basket");
  await openRoute(page, "community");
  await press(page, "Mapa");
  await expectAddress(page, "/map?communityCatalog=1");
  await press(page, "Seznam");
  await expectAddress(page, "/community");
  await page.goBack();
  await expectAddress(page, "/basket");
  expect(await offered(page, phone)).toContain("*Seznam");
});

test("the tabs hide on scroll and return on keyboard focus", async ({ app, page }) => {
  const prefs = { bottomNavModules: ["trash"] };
  const trash = Array.from({ length: 40 }, (_, index) => ({
    id: `t${index}`,
    name: `Nákup ${index}`,
    items: [],
    deletedAt: new Date().toISOString(),
  }));
  await app.open({ at: "/trash", state: { prefs, trash } });
  await expect.poll(() => offered(page, phone)).toEqual(["Domů", "Komunita", "*Koš"]);
  const home = page.getByRole("button", { name: "Domů" });
  await expect(page.getByText("Nákup 39")).toBeAttached();
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 100);
    await expect(home).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  await home.focus();
  await expect(home).toBeInViewport();
  await page.keyboard.press("Enter");
  await expectAddress(page, "/");
  await expect.poll(() => offered(page, phone)).toContain("*Domů");
});

test("the view switch is back when a scrolled list of places gives way to the map", async ({
  app,
  page,
}) => {
  await app.open({ at: "/map" });
  await press(page, "Seznam");
  const toMap = page.getByRole("button", { name: "Zobrazit Školka Sluníčko v mapě" });
  await toMap.hover();
  const list = page.locator(phone).getByText("Seznam", { exact: true });
  await expect(async () => {
    await page.mouse.wheel(0, 40);
    await expect(list).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  await toMap.click();
  await page.getByRole("button", { name: "Zavřít", exact: true }).click();
  await expect(list).toBeInViewport();
});

test.describe("on a phone on its side", () => {
  test.use({ hasTouch: true });

  test("the tabs and the quick actions share one line in the window", async ({ app, page }) => {
    await app.open({ at: "/list/l-vikend" });
    await page.setViewportSize({ width: 740, height: 290 });
    await expect(page.locator(".fab-voice")).toBeVisible();
    const boxes = await page.locator(`${phone} button`).evaluateAll((buttons) =>
      buttons
        .map((button) => button.getBoundingClientRect())
        .map(({ left, right, top, bottom }) => ({ left, right, top, bottom }))
        .sort((a, b) => a.left - b.left),
    );
    expect(boxes).toHaveLength(8);
    for (const [index, { right, top, bottom }] of boxes.entries()) {
      expect(top).toBeGreaterThan(210);
      expect(bottom).toBeLessThanOrEqual(290);
      expect(right).toBeLessThanOrEqual(boxes[index + 1]?.left ?? 740);
    }
  });
});

test("placing a task hides the bar only in the calendar", async ({ app, page }) => {
  await app.open();
  await expectPage(page, "home", "/");
  await openRoute(page, "calendar");
  await press(page, "Nový úkol");
  await expect(page.getByLabel("Název úkolu")).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel("Název úkolu")).toBeHidden();
  await page.getByRole("button", { name: "Zubař", exact: true }).click();
  await page.getByRole("button", { name: "Kopírovat na víc dnů" }).click();
  await expect(page.getByRole("toolbar", { name: "Kopírování úkolu" })).toBeVisible();
  await expect(page.locator(phone)).toBeHidden();
  await openRoute(page, "home");
  await expectAddress(page, "/");
  await expect.poll(() => offered(page, phone)).toContain("Nový seznam");
});
