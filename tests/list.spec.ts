import type { Page } from "@playwright/test";
import type { ListItem, ShoppingList } from "../src/state/types";
import { expect, test } from "./app";

const item = (id: string, more: Partial<ListItem> = {}): ListItem => ({ id, name: id, ...more });
const weekend = (more: Partial<ShoppingList>) => ({
  lists: [{ id: "l", name: "Víkend", items: [], ...more }],
});
const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

test("what was removed comes back from the list's history", async ({ app, page }) => {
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

test("the history of a locked list can only be read", async ({ app, page }) => {
  const entry = { id: "rm", removedAt: Date.now(), rootId: "Dort", items: [item("Dort")] };
  await app.open({
    at: "/list/l/history",
    state: weekend({ locked: true, removedItems: [entry] }),
  });
  await expect(page.getByText("Košík je zamčený — nejdřív ho odemkni")).toBeVisible();
  await expect(page.getByRole("button", { name: "Vrátit" })).toBeDisabled();
});
