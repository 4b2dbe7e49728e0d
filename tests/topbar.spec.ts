import type { Page } from "@playwright/test";
import type { ListItem, ShoppingList } from "../src/state/types";
import { expect, test } from "./app";

const title = (page: Page) => page.getByRole("banner").getByRole("heading");
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

test("the top bar shows the page's header, also under a sheet", async ({ app, page }) => {
  await app.open({ at: "/categories" });
  await expect(title(page)).toHaveText("Kategorie");
  await button(page, "+ Přidat").click();
  await expect(page.getByPlaceholder("Název kategorie")).toBeVisible();
  await expect(title(page)).toHaveText("Kategorie");
  await page.goBack();
  await button(page, "Zpět").press("Enter");
  await expect(title(page)).toHaveText("Jana 👋");
});

test("the top bar shows the last sync time while offline", async ({
  app,
  page,
  context,
  server,
}) => {
  // This page load must not sync, so that the time of an earlier one shows.
  app.allowErrors(/status of 503|ERR_INTERNET_DISCONNECTED/);
  server.fault("/api/", { status: 503 });
  await app.open();
  // Without a service worker, a chunk that hasn't loaded yet would fail offline.
  await page.waitForLoadState("networkidle");
  await expect(page.locator(".fab-voice")).toBeVisible();
  await expect(page.getByRole("banner")).toContainText("Dobr");
  await page.evaluate(() => {
    const mark = { owner: "u1", at: Date.now() - 2 * 60 * 60 * 1000 };
    localStorage.setItem("zelvio_last_sync_at", JSON.stringify(mark));
  });
  await context.setOffline(true);
  await expect(page.getByRole("banner")).toContainText("Offline · před 2 h");
  await expect(page.getByLabel("Offline · poslední synchronizace před 2 h")).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByRole("banner")).toContainText("Dobr");
  await expect(page.getByLabel(/Offline/)).toBeHidden();
});

/** A list with that many items, of which `done` are checked. */
function list(name: string, count: number, done: number): ShoppingList {
  const items = Array.from({ length: count }, (_, position): ListItem => {
    const id = `${name}-${position}`;
    return { id, name: id, checked: position < done };
  });
  return { id: name, name, items };
}

test("the side navigation leads to the pages and the open lists", async ({ app, page }) => {
  const open = Array.from({ length: 13 }, (_, position) => `Nákup ${position + 1}`);
  await app.open({
    layout: "desktop",
    state: {
      lists: [list("Hotový", 1, 1), ...open.map((name) => list(name, 0, 0))],
      basket: list("basket", 5, 2),
      notifications: Array.from({ length: 100 }, (_, position) => ({
        id: `n-${position}`,
        title: "Blíží se termín",
        read: false,
      })),
    },
  });
  const menu = page.getByRole("navigation", { name: "Hlavní menu" });
  const current = menu.locator("[aria-current]");
  await expect(current).toHaveText("Domů");
  await expect(menu.getByText(/^Nákup|Hotový/)).toHaveText(open.slice(0, 12));
  await expect(button(page, "Notifikace 99+")).toBeVisible();

  await button(page, "Seznam 3").press("Enter");
  await expect(current).toHaveText("Seznam3");
  await button(page, "Nákup 12").click();
  await expect(current).toHaveText("Nákup 12");
  await expect(title(page)).toContainText("Nákup 12");
  await menu.getByRole("button", { name: "Košíky" }).click();
  await expect(current).toHaveText("Košíky");
});
