import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const sidebar = (page: Page) => page.getByRole("complementary", { name: "Hlavní menu" });
const searchField = (page: Page) => page.getByTestId("command-input");
const quickAdd = (page: Page) => page.getByLabel("Rychlé přidání");
const row = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

const onList = { layout: "desktop-v2", at: "/list/l-gril" } as const;
const listOf = (names: string[]) => ({
  lists: [
    {
      id: "l-gril",
      serverId: 1,
      name: "Gril",
      items: names.map((name, at) => ({ id: name, serverId: at + 1, sortOrder: at, name })),
    },
  ],
});

test.describe("the command palette", () => {
  test.beforeEach(async ({ app, page }) => {
    await app.open(onList);
    await expect(sidebar(page)).toBeVisible();
    await quickAdd(page).click();
    await page.keyboard.press("Control+k");
    await expect(searchField(page)).toBeFocused();
  });

  test("finds and opens an item by keyboard", async ({ page }) => {
    await page.keyboard.type("mleko");
    await expect(page.getByRole("option")).toHaveText([
      "MlékoSeznam",
      "Polotučné mlékoVíkendový nákup",
    ]);
    await page.keyboard.press("ArrowDown");
    await expect(page.getByRole("option", { selected: true })).toContainText("Polotučné");
    await page.keyboard.press("Enter");
    await expect(searchField(page)).toBeHidden();
    const name = page.getByTestId("item-form").getByLabel("Název");
    await expect(name).toHaveValue("Polotučné mléko");
  });

  test("searches names only, and clears the query on reopening", async ({ page }) => {
    await page.keyboard.type("l-vikend");
    await expect(page.getByText("Nic nenalezeno.")).toBeVisible();
    await page.keyboard.press("Control+k");
    await page.keyboard.press("Control+k");
    await expect(searchField(page)).toHaveValue("");
    await expect(searchField(page)).toBeFocused();
    await expect(page.getByRole("option", { selected: true })).toHaveText("Nová položka");
  });

  test("Escape and Back close it and nothing else", async ({ page }) => {
    await page.keyboard.press("Escape");
    await expect(searchField(page)).toBeHidden();
    await expect(quickAdd(page)).toBeFocused();
    await page.keyboard.press("Control+k");
    await expect(searchField(page)).toBeFocused();
    await page.goBack();
    await expect(searchField(page)).toBeHidden();
    await expect(page).toHaveURL(/l-gril$/);
  });
});

test("the sidebar navigates to pages and lists, and shows its badges", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/notifications" });
  const current = sidebar(page).locator("[aria-current=page]");
  await expect(current).toHaveText("Notifikace2");
  await expect(sidebar(page).getByTestId("sidebar-nav-list")).toHaveText("Seznam6");

  await sidebar(page).getByRole("button", { name: "Košíky", exact: true }).focus();
  await page.keyboard.press("Enter");
  await expect(current).toHaveText("Košíky");
  await expect(page).toHaveURL(/baskets$/);
  await sidebar(page).getByRole("button", { name: "Grilovačka u Nováků" }).click();
  await expect(current).toHaveText(/Grilovačka/);
  await expect(page).toHaveURL(/list\/l-gril$/);

  const group = sidebar(page).getByRole("button", { name: "Moje košíky" });
  await group.click();
  await expect(group).toHaveAttribute("aria-expanded", "false");
  await expect(current).toHaveCount(0);
});

test("a toast's action can be clicked above an open dialog", async ({ app, page }) => {
  await app.open(onList);
  await expect(sidebar(page)).toBeVisible();
  await row(page, "Bagety").press("Delete");
  const toast = page.getByTestId("toast");
  await expect(toast).toContainText("Bagety");
  await page.keyboard.press("Control+k");
  await expect(searchField(page)).toBeFocused();
  await toast.getByText("Vrátit").click();
  await expect(page.locator(".page-current").getByText("Bagety")).toBeVisible();
  await expect(toast).toBeHidden();
  await expect(searchField(page)).toBeVisible();
});

test("a celebration lets clicks through and ends", async ({ app, page }) => {
  await app.open({ ...onList, state: listOf(["Pivo"]) });
  await page.getByRole("checkbox", { name: "Pivo" }).click();
  const celebration = page.getByTestId("celebration");
  await expect(celebration).toContainText("Všechno nakoupeno");
  // Unforced, the click would wait for the celebration to end.
  await quickAdd(page).click({ force: true });
  await expect(quickAdd(page)).toBeFocused();
  await expect(celebration).toHaveCount(0);
});

test("the wheel scrolls smoothly, by exactly its delta", async ({ app, page }) => {
  const names = Array.from({ length: 60 }, (_, index) => `Položka ${index}`);
  await app.open({ ...onList, state: listOf(names) });
  await expect(sidebar(page)).toBeVisible();
  await expect(row(page, "Položka 59")).toBeAttached();
  const pane = page.locator(".page-current .ds-page__body");
  const place = () => pane.evaluate((element) => element.scrollTop);
  await pane.hover();
  await page.mouse.wheel(0, 100);
  await expect.poll(place).toBe(100);

  await pane.evaluate((element) => {
    element.addEventListener("scroll", () => {
      element.dataset.steps = String(Number(element.dataset.steps ?? 0) + 1);
    });
  });
  await page.mouse.wheel(0, 600);
  await expect.poll(place).toBe(700);
  expect(Number(await pane.getAttribute("data-steps"))).toBeGreaterThan(5);
});

test("pages and toasts work when the sidebar and overlay chunks fail to load", async ({
  app,
  page,
}) => {
  app.allowErrors(/Lazy route chunk failed to load|Failed to load resource/);
  let loads = 0;
  page.on("load", () => {
    loads += 1;
  });
  await page.route("**/assets/{Sidebar,Overlays}-*.js", (route) => route.abort());
  await app.open(onList);
  await expect.poll(() => loads).toBeGreaterThan(1);
  await expect(async () => {
    await page.locator(".page-current .ds-row__name").first().press("Delete");
    await expect(page.getByRole("button", { name: "Vrátit" })).toBeVisible({ timeout: 2000 });
  }).toPass();
  // Each of the two chunks may trigger one reload.
  expect(loads).toBeLessThan(4);
});
