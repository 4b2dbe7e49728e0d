import type { Page } from "@playwright/test";
import { household } from "../dev/household";
import { expect, test } from "./app";
import { androidPhone } from "./nativeShell";

const start = { rig: true, at: "/favorites" };
const list = (name: string) => ({ id: name, name, items: [] });
// With the lists on the device only, no server can make up for what storage loses.
const state = { lists: [list("Víkend")], prefs: { localListsOnly: true }, auth: household.auth };

const add = (page: Page) => page.getByRole("button", { name: "Přidat" }).click();
const lists = (page: Page) => page.locator(".page-current").getByRole("listitem");

test("keeps a change over a reload and shows it in other tabs", async ({ app, page, context }) => {
  await app.open({ ...start, state });
  const other = await context.newPage();
  await other.goto(page.url());
  await add(page);
  await expect(lists(other)).toHaveText(["Víkend", "Nový 2"]);
  await add(other);
  await expect(lists(page)).toHaveText(["Víkend", "Nový 2", "Nový 3"]);
  await page.reload();
  await expect(lists(page)).toHaveText(["Víkend", "Nový 2", "Nový 3"]);
});

test("keeps a change of a large tree that is reloaded at once", async ({ app, page }) => {
  const items = Array.from({ length: 10_000 }, (_, i) => ({ id: `i${i}`, name: `Položka ${i}` }));
  await app.open({ ...start, state: { ...state, lists: [{ ...list("Velký"), items }] } });
  await expect(lists(page)).toHaveText(["Velký"]);
  await page.getByRole("button", { name: "Přidat" }).evaluate((button: HTMLElement) => {
    button.click();
    location.reload();
  });
  await expect(lists(page)).toHaveText(["Velký", "Nový 2"]);
});

test("goes on with a full device and says so once, and stores it all when the page is left", async ({
  app,
  page,
}) => {
  await app.open({ ...start, state });
  await page.evaluate(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = function (key, text) {
      if (window.name !== "room") throw new DOMException("full", "QuotaExceededError");
      setItem.call(this, key, text);
    };
  });
  const told = page.getByText("Úložiště zařízení je plné — poslední změny se nemusely uložit.");
  await add(page);
  await expect(told).toBeVisible();
  await expect(told).toBeHidden({ timeout: 10_000 });
  await add(page);
  await expect(lists(page)).toHaveText(["Víkend", "Nový 2", "Nový 3"]);
  await expect(told).toBeHidden();

  await page.evaluate(() => Object.assign(window, { name: "room" }));
  await page.reload();
  await expect(lists(page)).toHaveText(["Víkend", "Nový 2", "Nový 3"]);
});

test("starts anew from the server when the stored text is damaged", async ({ app, page }) => {
  await app.open();
  await page.addInitScript(() => localStorage.setItem("kvelo_v1", '{"lists":['));
  await page.reload();
  await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
});

test("shows a preview without leaving a trace on the device", async ({ app, page, server }) => {
  await app.open({ ...start, state });
  await page.goto(`${server.url}/nahled`);
  await expect.poll(() => new URL(page.url()).pathname).toBe("/");
  await page.goto(`${server.url}/#!/favorites`);
  await add(page);
  await expect(lists(page)).toHaveText(["Nový 1"]);
  expect((await app.stored()).lists).toEqual(state.lists);
});

test("keeps a second copy in the phone and starts from the one with more unsent work", async ({
  app,
  page,
}) => {
  const phone = await androidPhone(page);
  const inPhone = () => JSON.parse(phone.stored.get("kvelo_v1") ?? "{}").lists?.length;
  phone.stored.set("kvelo_v1", JSON.stringify({ ...state, lists: [list("Chata"), list("Dům")] }));
  await app.open({ ...start, state });
  await expect(lists(page)).toHaveText(["Chata", "Dům"]);

  await add(page);
  await expect.poll(inPhone).toBe(3);
});
