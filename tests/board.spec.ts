import type { Locator, Page } from "@playwright/test";
import type { ListItem, Prefs, ShoppingList } from "../src/state/types";
import { type App, expect, test } from "./app";

test.use({ hasTouch: true });

const row = (page: Page, name: string) =>
  page.getByRole("listitem").filter({ has: page.getByRole("button", { name, exact: true }) });
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

/** The names on the screen, from top to bottom. */
const shownNames = (page: Page) => page.locator(".item-name").allTextContents();

interface Point {
  x: number;
  y: number;
}

async function middleOf(target: Locator): Promise<Point> {
  await target.scrollIntoViewIfNeeded();
  const box = await target.boundingBox();
  if (!box) throw new Error("Nothing to touch");
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** One finger on the screen. */
async function fingerOn(page: Page) {
  const session = await page.context().newCDPSession(page);
  let at: Point = { x: 0, y: 0 };
  const send = (type: "touchStart" | "touchMove" | "touchEnd") =>
    session.send("Input.dispatchTouchEvent", {
      type,
      touchPoints: type === "touchEnd" ? [] : [at],
    });
  const glide = (x: number, y: number) => {
    const from = at;
    const steps = Array.from({ length: 8 }, (_, step) => (step + 1) / 8);
    return Promise.all(
      steps.map((part) => {
        at = { x: from.x + x * part, y: from.y + y * part };
        return send("touchMove");
      }),
    );
  };
  return {
    /** Long enough to lift a row by its handle. */
    async hold(target: Locator) {
      at = await middleOf(target);
      await send("touchStart");
      await expect(page.locator(".is-dragged")).toBeVisible();
    },
    /** Over the given part of a row, from its top. */
    async dragOver(target: Locator, part = 0.5) {
      const box = await target.boundingBox();
      if (!box) throw new Error("Nowhere to go");
      await glide(0, box.y + box.height * part - at.y);
      await page.waitForTimeout(300);
    },
    async swipe(target: Locator, distance: number) {
      at = await middleOf(target);
      await Promise.all([send("touchStart"), glide(distance, 0), send("touchEnd")]);
    },
    lift: () => send("touchEnd"),
  };
}

const categoryOrder = ["pecivo", "ovoce"];
const weekend: ShoppingList = {
  id: "l",
  name: "Víkend",
  categoryOrder,
  items: [
    { id: "i1", name: "Chléb", category: "pecivo" },
    { id: "i2", name: "Rohlíky", category: "pecivo", qty: "12 ks" },
    { id: "i3", name: "Jablka", category: "ovoce" },
    { id: "i4", name: "Hrušky", category: "ovoce" },
    { id: "i5", name: "Švestky", category: "ovoce" },
  ].map((item, sortOrder): ListItem => ({ ...item, sortOrder })),
};

const open = (app: App, prefs: Partial<Prefs> = {}, list: Partial<ShoppingList> = {}) =>
  app.open({ at: "/list/l", state: { lists: [{ ...weekend, ...list }], prefs } });

test("a tap ticks an item, which goes to the others a second later", async ({ page, app }) => {
  await page.clock.install();
  await open(app);
  await expect(row(page, "Chléb")).toBeVisible();
  await page.clock.pauseAt(Date.now() + 60_000);
  await row(page, "Chléb").tap();
  await row(page, "Jablka").tap();
  await expect(button(page, "Jablka")).toHaveAttribute("aria-pressed", "true");
  await page.clock.runFor(900);
  expect(await shownNames(page)).toEqual(["Chléb", "Rohlíky", "Jablka", "Hrušky", "Švestky"]);
  await page.clock.runFor(200);
  expect(await shownNames(page)).toEqual(["Rohlíky", "Hrušky", "Švestky", "Chléb", "Jablka"]);
});

test("a row is dragged into another category", async ({ page, app }) => {
  await open(app);
  const finger = await fingerOn(page);
  await finger.hold(row(page, "Chléb").locator("[data-drag-handle]"));
  await finger.dragOver(row(page, "Hrušky"), 0.8);
  await finger.lift();
  await expect
    .poll(() => shownNames(page))
    .toEqual(["Rohlíky", "Jablka", "Hrušky", "Chléb", "Švestky"]);
});

test("an item is swiped away and taken back", async ({ page, app }) => {
  await open(app);
  const finger = await fingerOn(page);
  await finger.swipe(row(page, "Jablka"), -250);
  await expect.poll(() => shownNames(page)).not.toContain("Jablka");
  await button(page, "Vrátit").tap();
  await expect.poll(() => shownNames(page)).toContain("Jablka");
});
