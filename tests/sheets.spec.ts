import type { Locator, Page } from "@playwright/test";
import { expect, test } from "./app";

test.use({ hasTouch: true });

/** Taps a button of the sheet or page that is on top. */
const press = (page: Page, name: string) =>
  page.locator(".page-current, .sheet-modal").getByRole("button", { name, exact: true }).tap();

const expectPage = (page: Page, title: string) =>
  expect(page.getByRole("heading", { level: 3 })).toHaveText([title]);

/** Pulls with one finger over 120 ms. It rests before it lets go, unless it flicks. */
async function pullByFinger(page: Page, at: Locator, distance: number, flick = false) {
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

/** Sheets slide in, and a finger has to meet them where they stop. */
async function middleAtRest(at: Locator) {
  await expect(at).toBeInViewport();
  return at.evaluate(async (element) => {
    const moves = element.closest(".sheet-modal")?.getAnimations() ?? [];
    await Promise.allSettled(moves.map((move) => move.finished));
    const { x, y, width, height } = element.getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  });
}

/** The lock after a close would swallow the next click. */
const unlocked = (page: Page) =>
  expect(page.locator("html")).not.toHaveClass(/overlay-pointer-lock/);

const waysToClose: Record<string, (page: Page, title: Locator) => Promise<unknown>> = {
  "✕": (page) => page.getByRole("button", { name: "Zavřít" }).last().click(),
  "the backdrop": async (page) => {
    await unlocked(page);
    await page.mouse.click(195, 20);
  },
  Escape: (page) => page.keyboard.press("Escape"),
  "a pull by finger": (page, title) => pullByFinger(page, title, 90),
  "a pull by mouse": (page, title) => pullByMouse(page, title, 90),
  Back: (page) => page.goBack(),
};

for (const [way, close] of Object.entries(waysToClose)) {
  test(`${way} closes the top sheet only`, async ({ app, page }) => {
    await app.open({ rig: true });
    await press(page, "Mapa");
    await press(page, "Upravit místo");
    await press(page, "Vybrat kategorii");
    const upper = page.getByRole("heading", { name: "Kategorie" });
    const lower = page.getByRole("heading", { name: "Úprava místa" });
    await expect(upper).toBeInViewport();

    await close(page, upper);
    await expect(upper).toBeHidden();
    await expect(lower).toBeVisible();
    await expect(page).toHaveURL(/#!\/map\/place\/billa$/);

    await close(page, lower);
    await expect(lower).toBeHidden();
    await expectPage(page, "Mapa");
    await expect(page).toHaveURL(/#!\/map$/);

    await page.goBack();
    await expectPage(page, "Domů");
  });
}

test("an overlay under a sheet waits until the sheet is closed", async ({ app, page }) => {
  await app.open({ rig: true });
  await press(page, "Mapa");
  const card = page.getByRole("region", { name: "Karta místa" });
  const sheet = page.getByRole("heading", { name: "Úprava místa" });
  await press(page, "Karta místa");

  for (const close of Object.values(waysToClose)) {
    await press(page, "Upravit místo");
    await expect(sheet).toBeInViewport();
    await close(page, sheet);
    await expect(sheet).toBeHidden();
    await expect(card).toBeVisible();
    await expect(page).toHaveURL(/#!\/map$/);
  }

  await page.goBack();
  await expect(card).toBeHidden();
  await expect(page).toHaveURL(/#!\/map$/);
  await page.goBack();
  await expectPage(page, "Domů");
  await press(page, "Seznam a");
  await expect(page).toHaveURL(/#!\/list\/a$/);
});

test("an overlay over a sheet is closed before the sheet", async ({ app, page }) => {
  await app.open({ rig: true, at: "/map" });
  await press(page, "Upravit místo");
  const sheet = page.getByRole("heading", { name: "Úprava místa" });
  const picker = page.getByRole("region", { name: "Barva" });
  await press(page, "Barva");
  const { "✕": button, "the backdrop": backdrop, Escape, Back } = waysToClose;
  for (const close of [button, backdrop, Escape]) await close?.(page, sheet);
  await pullByFinger(page, sheet, 90);
  await expect(sheet).toBeInViewport();
  await expect(picker).toBeVisible();

  await Back?.(page, sheet);
  await expect(picker).toBeHidden();
  await expect(sheet).toBeInViewport();
  await Back?.(page, sheet);
  await expect(sheet).toBeHidden();
  await expect(page).toHaveURL(/#!\/map$/);
});

test("a sheet with changes asks whichever way it is closed", async ({ app, page }) => {
  await app.open({ rig: true });
  await press(page, "Krok");
  const sheet = page.getByRole("heading", { name: "Krok" });
  const question = page.getByText("Neuložené změny");
  await page.getByRole("textbox").fill("Troubu předehřát");
  for (const [way, close] of Object.entries(waysToClose)) {
    await close(page, sheet);
    await expect(question).toBeVisible();
    await (way === "Escape" ? page.keyboard.press("Escape") : page.goBack());
    await expect(question).toBeHidden();
    await expect(sheet).toBeInViewport();
    await expect(page).toHaveURL(/row\/step\/new$/);
  }
  await expect(page.getByRole("textbox")).toHaveValue("Troubu předehřát");
  await page.getByRole("textbox").fill("");
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expectPage(page, "Domů");
});

test("an overlay that closes lets the navigation of the same moment through", async ({
  app,
  page,
}) => {
  await app.open({ rig: true });
  await press(page, "Mapa");
  for (const _ of ["first", "from the cache"]) {
    await press(page, "Hledání");
    await press(page, "Seznam b");
    await expectPage(page, "Seznam b");
    await expect(page).toHaveURL(/#!\/list\/b$/);
    await page.goBack();
    await expectPage(page, "Mapa");
    await expect(page).toHaveURL(/#!\/map$/);
  }
  await page.goBack();
  await expectPage(page, "Domů");
});

test("an overlay waits on its page while the user looks at another", async ({ app, page }) => {
  await app.open({ rig: true });
  await press(page, "Mapa");
  await press(page, "Karta místa");
  await press(page, "Seznam a");
  await expectPage(page, "Seznam a");
  await page.goBack();
  await expectPage(page, "Mapa");
  await expect(page.getByRole("region", { name: "Karta místa" })).toBeVisible();
  await page.goBack();
  await expect(page.getByRole("region", { name: "Karta místa" })).toBeHidden();
  await page.goBack();
  await expectPage(page, "Domů");
});

test("a reload under an open overlay leaves no dead step back", async ({ app, page }) => {
  await app.open({ rig: true });
  await press(page, "Mapa");
  await press(page, "Karta místa");
  await page.reload();
  await expectPage(page, "Mapa");
  await page.goBack();
  await expectPage(page, "Domů");
});

test("the page under a sheet stays the current one", async ({ app, page }) => {
  await app.open({ rig: true });
  await press(page, "Mapa");
  await expectPage(page, "Mapa");
  await press(page, "Upravit místo");
  await expect(page.getByRole("dialog", { name: "Úprava místa" })).toBeVisible();
  const under = page.locator(".page").filter({ has: page.locator("h3", { hasText: "Mapa" }) });
  await under.evaluate(({ classList }) => classList.replace("page-current", "page-previous"));
  await expect(under).toHaveClass(/page-current/);
  await expectPage(page, "Mapa");
});

test("a double tap closes one sheet only", async ({ app, page }) => {
  await app.open({ rig: true, at: "/map" });
  const lower = page.getByRole("heading", { name: "Úprava místa" });
  for (const button of ["Zavřít", "Uložit"]) {
    await press(page, "Upravit místo");
    await page.getByRole("button", { name: button }).dblclick();
    await expect(lower).toBeHidden();
    await expect(page).toHaveURL(/#!\/map$/);
  }
  await press(page, "Upravit místo");
  await press(page, "Vybrat kategorii");
  await expect(page.getByRole("heading", { name: "Kategorie" })).toBeInViewport();
  await unlocked(page);
  await page.mouse.dblclick(195, 20);
  await expect(page.getByRole("heading", { name: "Kategorie" })).toBeHidden();
  await page.waitForTimeout(100);
  await expect(lower).toBeVisible();
});

test("content in a sheet is pressed by mouse and scrolled by finger", async ({ app, page }) => {
  await app.open({ rig: true, at: "/map" });
  await press(page, "Upravit místo");
  await press(page, "Vybrat kategorii");
  const third = page.getByRole("button", { name: "Kategorie 3", exact: true });
  await middleAtRest(third);
  await third.click();
  await expect(page.getByRole("status")).toHaveText("Vybráno: 3");

  const panel = page.locator(".routed-sheet-panel").last();
  const scrolled = () => panel.evaluate((element) => element.scrollTop);
  await pullByFinger(page, third, -120);
  expect(await scrolled()).toBeGreaterThan(90);
  expect(await scrolled()).toBeLessThan(125);
  await pullByFinger(page, page.getByRole("button", { name: "Kategorie 8" }), -120, true);
  await expect.poll(scrolled).toBeGreaterThan(300);
  await expect(page.getByRole("status")).toHaveText("Vybráno: 3");

  await panel.evaluate((element) => element.scrollTo(0, 0));
  await pullByFinger(page, page.getByRole("textbox", { name: "Poznámka" }), -120);
  await expect.poll(scrolled).toBeGreaterThan(90);
});

test("a picker in a sheet grows, shrinks and closes under the finger", async ({ app, page }) => {
  await app.open({ rig: true, at: "/map" });
  await press(page, "Upravit místo");
  await press(page, "Symbol");
  const picker = page.getByRole("region", { name: "Symbol" });
  const title = picker.getByRole("heading");
  for (const [pull, shown] of [
    [-30, "Nejčastější"],
    [-60, "Všechny"],
    [60, "Nejčastější"],
    [30, "Nejčastější"],
  ] as const) {
    await pullByFinger(page, title, pull);
    await expect(title).toHaveText(shown);
  }
  await pullByFinger(page, title, 60);
  await expect(picker).toBeHidden();
  const sheet = page.getByRole("dialog", { name: "Úprava místa" });
  expect(await sheet.getAttribute("data-sheet-closing")).toBeNull();
});

test("the keyboard goes on in an open sheet, and where it was afterwards", async ({
  app,
  page,
}) => {
  await app.open({ rig: true, layout: "desktop-v2", at: "/map" });
  const opener = page.getByRole("button", { name: "Upravit místo" });
  await opener.focus();
  await page.keyboard.press("Enter");
  await expect(page.getByRole("dialog", { name: "Úprava místa" })).toBeFocused();
  await page.keyboard.press("Tab");
  await expect(page.getByRole("button", { name: "Uložit" })).toBeFocused();
  await page.keyboard.press("Shift+Tab");
  await page.keyboard.press("Shift+Tab");
  await expect(page.getByRole("dialog", { name: "Úprava místa" })).toBeFocused();
  await page.keyboard.press("Escape");
  await expect(opener).toBeFocused();
});
