import type { Page } from "@playwright/test";
import { emptyHousehold, household } from "../dev/household";
import { layoutSizes } from "../dev/openApp";
import { expect, test } from "./app";
import { androidPhone } from "./nativeShell";
import { openRoute } from "./pages";

const list = (...names: string[]) => ({
  id: "l",
  name: "Víkend",
  items: names.map((name, sortOrder) => ({ id: name, name, sortOrder })),
});
const state = {
  lists: [list("Mléko")],
  activeListId: "l",
  // With the lists on the device only, no server can make up for what storage loses.
  prefs: { localListsOnly: true, quickAdd: true },
  auth: household.auth,
};
const start = { at: "/list/l", state };

async function add(page: Page, name: string) {
  await page.getByLabel("Název nové položky").fill(name);
  await page.keyboard.press("Enter");
}

const expectItems = (page: Page, names: string[]) =>
  expect
    .poll(async () => (await page.locator(".page-current .item-name").allInnerTexts()).sort())
    .toEqual(names.toSorted());

test("keeps a change over a reload and shows it in other tabs", async ({ app, page, context }) => {
  await app.open(start);
  const other = await context.newPage();
  await other.setViewportSize(layoutSizes.mobile);
  await other.goto(page.url());
  await add(page, "Chléb");
  await expectItems(other, ["Mléko", "Chléb"]);
  await add(other, "Máslo");
  await expectItems(page, ["Mléko", "Chléb", "Máslo"]);
  await page.reload();
  await expectItems(page, ["Mléko", "Chléb", "Máslo"]);
});

test("keeps a change of a large tree that is reloaded at once", async ({ app, page }) => {
  const items = Array.from({ length: 10_000 }, (_, i) => ({ id: `i${i}`, name: `Položka ${i}` }));
  const lists = [...state.lists, { id: "large", name: "Velký", items }];
  await app.open({ at: "/favorites", state: { ...state, lists } });
  const addCarrot = page.getByRole("button", { name: "Přidat" }).first();
  await expect(addCarrot).toBeVisible();
  const reloaded = page.waitForEvent("load");
  await addCarrot.evaluate((button: HTMLElement) => {
    button.click();
    location.reload();
  });
  await reloaded;
  await expect(addCarrot).toBeVisible();
  await openRoute(page, "detail", { id: "l" });
  await expectItems(page, ["Mléko", "Mrkev"]);
});

test("keeps working with a full localStorage, warns once, asks before the page is left, and stores it all if there is room by then", async ({
  app,
  page,
}) => {
  await app.open(start);
  await expectItems(page, ["Mléko"]);
  await page.evaluate(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, text) {
      if (window.name !== "room") throw new DOMException("full", "QuotaExceededError");
      setItem.call(this, key, text);
    };
  });
  const told = page.getByText("Úložiště zařízení je plné — poslední změny se nemusely uložit.");
  await add(page, "Chléb");
  await expect(told).toBeVisible();
  await expect(told).toBeHidden({ timeout: 20_000 });
  await add(page, "Máslo");
  await expectItems(page, ["Mléko", "Chléb", "Máslo"]);
  await expect(told).toBeHidden();
  const question = page.waitForEvent("dialog");
  page.once("dialog", (dialog) => dialog.dismiss());
  await page.evaluate(() => location.reload());
  await question;
  await expectItems(page, ["Mléko", "Chléb", "Máslo"]);

  await page.evaluate(() => Object.assign(window, { name: "room" }));
  await page.reload();
  await expectItems(page, ["Mléko", "Chléb", "Máslo"]);
});

test("recovers from the server when the stored JSON is corrupt", async ({ app, page }) => {
  await app.open();
  await page.addInitScript(() => localStorage.setItem("kvelo_v1", '{"lists":['));
  await page.reload();
  await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
});

test("shows a preview without leaving a trace on the device", async ({ app, page, server }) => {
  await app.open(start);
  await page.goto(`${server.url}/nahled`);
  await expect.poll(() => new URL(page.url()).pathname).toBe("/");
  await page.goto(`${server.url}/#!/list/new`);
  await page.getByPlaceholder("Název seznamu").fill("Na zkoušku");
  await page.keyboard.press("Enter");
  await expect(page.getByRole("heading", { name: "Na zkoušku" })).toBeVisible();
  expect((await app.stored()).lists).toEqual(state.lists);
});

test("mirrors to native Preferences and starts from the one with more unsent work", async ({
  app,
  page,
}) => {
  const phone = await androidPhone(page);
  const inPhone = () => JSON.parse(phone.stored.get("kvelo_v1") ?? "{}").lists?.[0].items.length;
  phone.stored.set(
    "kvelo_v1",
    JSON.stringify({ ...emptyHousehold, ...state, lists: [list("Sůl", "Pepř")] }),
  );
  await app.open(start);
  await expectItems(page, ["Sůl", "Pepř"]);

  await add(page, "Kmín");
  await expect.poll(inPhone).toBe(3);
});
