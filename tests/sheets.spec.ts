import type { Locator, Page } from "@playwright/test";
import { household } from "../dev/household";
import { expect, test } from "./app";
import { expectAddress, expectPage, openPlaceCard, openRoute } from "./pages";

test.use({ hasTouch: true });

const place = "/map/place/m-doma";

// No place has a brief, so its card stays compact.
test.beforeEach(({ server }) => void server.fault("/api/google-places/", { reply: {} }));

const dialog = (page: Page, name: string) => page.getByRole("dialog", { name });
const title = (page: Page, name: string) => page.getByRole("heading", { name, exact: true });

/** Taps a button in the top layer, once that has stopped moving. */
async function press(page: Page, name: string) {
  const button = page.getByRole("button", { name, exact: true }).last();
  await button.scrollIntoViewIfNeeded();
  await middleAtRest(button);
  await unlocked(page);
  await button.tap();
}

/** From the home page, which is then one step back. */
async function openMap(page: Page) {
  await expectPage(page, "home", "/");
  await openRoute(page, "mapPlaces");
  await expectPage(page, "map-places", "/map");
}

async function openPlaceSheet(page: Page) {
  await expectPage(page, "map-places", "/map");
  await openRoute(page, "mapPlaceEdit", "m-doma");
  await expect(title(page, "Detail místa")).toBeInViewport();
}

/** The place sheet's picker closes and opens this sheet in the same moment. */
async function openSymbolSheet(page: Page) {
  await press(page, "Kategorie: Domov");
  await press(page, "Nová kategorie");
  await expect(title(page, "Nová kategorie")).toBeInViewport();
  await expectAddress(page, "/map/category/new");
}

/** A one-finger drag over 120 ms. Pauses before the release, unless it is a flick. */
async function pullByFinger(page: Page, at: Locator, distance: number, flick = false) {
  // Unlike `tap()`, a raw touch doesn't wait for its target to be uncovered.
  await expect(page.locator(".splash")).toHaveCount(0);
  const { x, y } = await middleAtRest(at);
  const touch = await page.context().newCDPSession(page);
  const start = Date.now() / 1000;
  for (let step = 0; step <= 10; step += 1) {
    await touch.send("Input.dispatchTouchEvent", {
      type: step === 0 ? "touchStart" : "touchMove",
      touchPoints: [{ x, y: y + (distance * step) / 10 }],
      timestamp: start + step * 0.012,
    });
  }
  await touch.send("Input.dispatchTouchEvent", {
    type: "touchEnd",
    touchPoints: [],
    timestamp: start + (flick ? 0.13 : 0.3),
  });
}

async function pullByMouse(page: Page, at: Locator, distance: number) {
  const { x, y } = await middleAtRest(at);
  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x, y + distance, { steps: 5 });
  await page.mouse.up();
}

/** The element's centre, once its sheet has finished sliding in. */
async function middleAtRest(at: Locator) {
  await expect(at).toBeInViewport();
  return at.evaluate(async (element) => {
    const moves =
      element.closest(".sheet-modal, .overlay-sheet__panel, .map-card")?.getAnimations() ?? [];
    await Promise.allSettled(moves.map((move) => move.finished));
    const { x, y, width, height } = element.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  });
}

/** The lock after a close would swallow the next click. */
const unlocked = (page: Page) =>
  expect(page.locator("html")).not.toHaveClass(/overlay-pointer-lock/);

const waysToClose: Record<string, (page: Page, title: Locator) => Promise<unknown>> = {
  "✕": (page) => page.locator(".sheet-modal.modal-in .sheet-popup-close").last().click(),
  "the backdrop": async (page) => {
    await unlocked(page);
    // A locator waits until the backdrop takes clicks; a sheet's fields can be filled before that.
    const backdrop = page.locator(".sheet-backdrop.backdrop-in, .overlay-sheet-backdrop").last();
    await backdrop.click({ position: { x: 195, y: 4 } });
  },
  Escape: (page) => page.keyboard.press("Escape"),
  "a pull by finger": (page, title) => pullByFinger(page, title, 90),
  "a pull by mouse": (page, title) => pullByMouse(page, title, 90),
  Back: (page) => page.goBack(),
};

/** Forms fill a phone's screen, so only a desktop shows their backdrop. */
const layoutFor = (way: string) => (way === "the backdrop" ? "desktop" : "mobile");
const waysIn = (layout: string) =>
  Object.entries(waysToClose).filter(([way]) => layoutFor(way) === layout);
const layouts = ["mobile", "desktop"] as const;

for (const [way, close] of Object.entries(waysToClose)) {
  test(`${way} closes the top sheet only`, async ({ app, page }) => {
    await app.open({ layout: layoutFor(way) });
    await openMap(page);
    await openPlaceSheet(page);
    await openSymbolSheet(page);
    const upper = title(page, "Nová kategorie");
    const lower = title(page, "Detail místa");

    await close(page, upper);
    await expect(upper).toBeHidden();
    await expect(lower).toBeVisible();
    await expectAddress(page, place);

    await close(page, lower);
    await expect(lower).toBeHidden();
    await expectPage(page, "map-places", "/map");

    await page.goBack();
    await expectPage(page, "home", "/");
  });
}

for (const layout of layouts) {
  test(`an overlay under a sheet stays open until the sheet has closed: ${layout}`, async ({
    app,
    page,
  }) => {
    await app.open({ layout });
    await openMap(page);
    const card = await openPlaceCard(page);
    const sheet = title(page, "Detail místa");

    for (const [, close] of waysIn(layout)) {
      await press(page, "Upravit místo Doma");
      await expect(sheet).toBeInViewport();
      await close(page, sheet);
      await expect(sheet).toBeHidden();
      await expect(card).toBeVisible();
      await expectAddress(page, "/map");
    }

    await page.goBack();
    await expect(card).toBeHidden();
    await expectAddress(page, "/map");
    await page.goBack();
    await expectPage(page, "home", "/");
    await openRoute(page, "detail", { id: "l-vikend" });
    await expectPage(page, "detail", "/list/l-vikend");
  });
}

test("an overlay over a sheet is closed before the sheet", async ({ app, page }) => {
  await app.open({ at: "/map" });
  await openPlaceSheet(page);
  const sheet = title(page, "Detail místa");
  const picker = title(page, "Kategorie místa");
  const { "✕": _covered, ...ways } = waysToClose;
  for (const close of Object.values(ways)) {
    await press(page, "Kategorie: Domov");
    await expect(picker).toBeInViewport();
    // No finger reaches the ✕ under the picker, but a late click on it must not close the sheet.
    await unlocked(page);
    await page.locator(".routed-sheet .sheet-popup-close").dispatchEvent("click");
    await close(page, picker);
    await expect(picker).toBeHidden();
    await expect(sheet).toBeInViewport();
    await expect(dialog(page, "Detail místa")).not.toHaveAttribute("data-sheet-closing");
    await expectAddress(page, place);
  }
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expectAddress(page, "/map");
});

for (const layout of layouts) {
  test(`a sheet with unsaved changes asks for confirmation however it is closed: ${layout}`, async ({
    app,
    page,
  }) => {
    const recipe = "/recipes/rc-palacinky";
    await app.open({ layout, at: recipe });
    await expect(page.getByText("Hladká mouka")).toBeVisible();
    await openRoute(page, "recipeRow", { id: "rc-palacinky", kind: "step" });
    const sheet = title(page, "Nový krok");
    const confirmDialog = page.getByText("Neuložené změny");
    await page.getByRole("textbox").fill("Troubu předehřát");
    for (const [way, close] of waysIn(layout)) {
      await close(page, sheet);
      await expect(confirmDialog).toBeVisible();
      await (way === "Escape" ? page.keyboard.press("Escape") : page.goBack());
      await expect(confirmDialog).toBeHidden();
      await expect(sheet).toBeInViewport();
      await expectAddress(page, `${recipe}/row/step/new`);
    }
    await openRoute(page, "trash");
    await expect(confirmDialog).toBeVisible();
    await page.keyboard.press("Escape");
    await expect(page.getByRole("textbox")).toHaveValue("Troubu předehřát");
    await expectAddress(page, `${recipe}/row/step/new`);
    await page.getByRole("textbox").fill("");
    await page.goBack();
    await expect(sheet).toBeHidden();
    await expectAddress(page, recipe);
  });
}

test("a navigation started by a closing overlay keeps the history intact", async ({
  app,
  page,
}) => {
  await app.open({ at: "/basket" });
  await expectPage(page, "basket", "/basket");
  await openRoute(page, "home");
  for (const _ of ["first", "from the cache"]) {
    await expectPage(page, "home", "/");
    await press(page, "Hledat");
    await page.getByRole("textbox", { name: "Hledat" }).fill("grilovacka");
    await dialog(page, "Hledat").getByRole("button", { name: "Grilovačka" }).first().tap();
    await expectPage(page, "detail", "/list/l-gril");
    await page.goBack();
  }
  await expectPage(page, "home", "/");
  await page.goBack();
  await expectPage(page, "basket", "/basket");
});

test("an overlay stays open on its page while another page covers it", async ({ app, page }) => {
  await app.open();
  await openMap(page);
  const card = await openPlaceCard(page);
  await openRoute(page, "detail", { id: "l-gril" });
  await expectPage(page, "detail", "/list/l-gril");
  await page.goBack();
  await expectPage(page, "map-places", "/map");
  await expect(card).toBeVisible();
  await page.goBack();
  await expect(card).toBeHidden();
  await page.goBack();
  await expectPage(page, "home", "/");
});

test("a photo that covers a page's form closes before the form asks about changes", async ({
  app,
  page,
}) => {
  const photos = [{ id: "terasa", name: "Terasa", desc: "" }];
  const lists = household.lists.map((list) => ({
    ...list,
    items: list.items.map((item) => (item.id === "l-gril-pivo" ? { ...item, photos } : item)),
  }));
  await app.open({ state: { lists } });
  await openRoute(page, "itemDetailPage", { listId: "l-gril", itemId: "l-gril-pivo" });
  await press(page, "Zobrazit fotku Terasa");
  await press(page, "Upravit jméno a popis fotky");
  const name = page.getByRole("textbox", { name: "Jméno" });
  await name.fill("Zahrada");
  await name.press("Enter");
  const photo = dialog(page, "Zahrada");
  const question = dialog(page, "Neuložené změny");
  await expect(photo).toBeVisible();
  await page.goBack();
  await expect(photo).toBeHidden();
  await expect(question).toBeHidden();
  await page.goBack();
  await expect(question).toBeVisible();
});

test("a tapped notification closes a question", async ({ app, page }) => {
  await app.open({ at: "/list/l-gril/menu" });
  await press(page, "Odstranit košík");
  const question = page.locator(".dialog.modal-in");
  await expect(question).toBeVisible();
  await openRoute(page, "trash");
  await expectPage(page, "trash", "/trash");
  await expect(question).toBeHidden();
});

test("a reload with an open overlay leaves no extra history entry", async ({ app, page }) => {
  await app.open();
  await openMap(page);
  await openPlaceCard(page);
  await page.reload();
  await expectPage(page, "map-places", "/map");
  await page.goBack();
  await expectPage(page, "home", "/");
});

test("the page under a sheet stays the current one", async ({ app, page }) => {
  await app.open();
  await openMap(page);
  await openPlaceSheet(page);
  await page
    .locator(".page-current")
    .evaluate(({ classList }) => classList.replace("page-current", "page-previous"));
  await expectPage(page, "map-places", place);
});

test("a double tap closes one sheet only", async ({ app, page }) => {
  await app.open({ layout: "desktop", at: "/map" });
  const lower = dialog(page, "Detail místa");
  for (const name of ["Zrušit", "Uložit"]) {
    await openPlaceSheet(page);
    await lower.getByRole("button", { name }).first().dblclick();
    await expect(lower).toBeHidden();
    await expectAddress(page, "/map");
  }
  await openPlaceSheet(page);
  await openSymbolSheet(page);
  await middleAtRest(title(page, "Nová kategorie"));
  await unlocked(page);
  await page.mouse.dblclick(195, 4);
  await expect(title(page, "Nová kategorie")).toBeHidden();
  await unlocked(page);
  await expectAddress(page, place);
  await expect(lower).toBeVisible();
});

test("a sheet's content takes mouse clicks and scrolls by touch", async ({ app, page }) => {
  const categories = Array.from({ length: 60 }, (_, index) => ({
    key: `c${index}`,
    name: `Regál ${index}`,
  }));
  await app.open({ at: "/list/l-lekarna", state: { categories } });
  await press(page, "Přidat kategorii");
  const row = (index: number) =>
    page.getByRole("button", { name: `📦 Regál ${index}`, exact: true });
  const panel = page.locator(".routed-sheet-panel");
  const scrolled = () => panel.evaluate((element) => element.scrollTop);
  await middleAtRest(row(1));
  await row(1).click();
  await expect(page.getByText("Kategorie „Regál 1“ přidána")).toBeVisible();
  await expect(panel).toHaveCount(0);

  await press(page, "Přidat kategorii");
  await pullByFinger(page, row(3), -120);
  expect(await scrolled()).toBeGreaterThan(90);
  expect(await scrolled()).toBeLessThan(125);
  await pullByFinger(page, row(8), -120, true);
  await expect.poll(scrolled).toBeGreaterThan(300);
  const [list] = (await app.stored()).lists.filter(({ id }) => id === "l-lekarna");
  expect(JSON.stringify(list), "no pull has pressed its row").not.toMatch(/"c[38]"/);
});

test("a sheet scrolls by a touch drag on its textarea", async ({ app, page }) => {
  await app.open({ at: "/recipes/rc-palacinky/row/step/rc-palacinky-krok-1" });
  await page.setViewportSize({ width: 390, height: 260 });
  await pullByFinger(page, page.getByRole("textbox"), -100);
  const panel = page.locator(".routed-sheet-panel");
  await expect.poll(() => panel.evaluate((element) => element.scrollTop)).toBeGreaterThan(30);
});

test("a long form keeps its buttons in view, and the focused field above them", async ({
  app,
  page,
}) => {
  await app.open({ at: "/list/new" });
  await page.setViewportSize({ width: 390, height: 500 });
  const submit = page.getByRole("button", { name: "Vytvořit" }).last();
  await expect(submit).toBeInViewport({ ratio: 1 });
  const description = page.getByRole("textbox", { name: /^K čemu je/ });
  await description.focus();
  const gap = async () => {
    const [field, button] = [await description.boundingBox(), await submit.boundingBox()];
    return field && button ? button.y - (field.y + field.height) : Number.NaN;
  };
  await expect.poll(gap).toBeGreaterThan(0);
});

test("dragging expands, collapses and closes the place card", async ({ app, page }) => {
  await app.open({ at: "/map" });
  const card = await openPlaceCard(page);
  for (const [pull, expanded] of [
    [-30, false],
    [-60, true],
    [60, false],
    [30, false],
  ] as const) {
    await pullByFinger(page, title(page, "Doma"), pull);
    await expect(card).toHaveAttribute("data-expanded", String(expanded));
  }
  await pullByFinger(page, title(page, "Doma"), 60);
  await expect(card).toBeHidden();
});

test("a sheet keeps the focus off the page and restores it on closing", async ({ app, page }) => {
  await app.open({ layout: "desktop", at: "/list/l-gril" });
  const opener = page.getByRole("button", { name: "Menu seznamu" });
  const sheet = dialog(page, "Grilovačka u Nováků");
  await opener.press("Enter");
  await expect(sheet).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(sheet.getByRole("button", { name: "Kopírovat" })).toBeFocused();
  for (let step = 0; step < 3; step += 1) {
    await page.keyboard.press("Shift+Tab");
    // It may leave the document for the browser's own controls.
    await expect(page.locator(".app > :not(.sheet-modal) :focus")).toHaveCount(0);
  }
  await page.keyboard.press("Escape");
  await expect(opener).toBeFocused();
});

test("the keyboard and the mouse work at once after a touch drag", async ({ app, page }) => {
  await app.open({ at: "/list/l-gril" });
  const opener = page.getByRole("button", { name: "Menu seznamu" });
  const menu = dialog(page, "Grilovačka u Nováků");
  for (const open of [() => opener.press("Enter"), () => opener.click()]) {
    await pullByFinger(page, page.getByRole("heading", { level: 1 }), 60);
    await open();
    await expect(menu).toBeVisible();
    await page.keyboard.press("Escape");
    await expect(menu).toBeHidden();
  }
});

test("a form's buttons stay above the on-screen keyboard of an upright phone", async ({
  app,
  page,
}) => {
  await app.open({ at: "/list/l-gril/edit" });
  await page.setViewportSize({ width: 360, height: 652 });
  await page.evaluate(() => document.documentElement.style.setProperty("--keyboard", "290px"));
  const foot = page.locator(".routed-popup .sheet-foot");
  await expect
    .poll(() => foot.evaluate((element) => element.getBoundingClientRect().bottom))
    .toBeLessThanOrEqual(362);
});
