import { emptyHousehold, household } from "../dev/household";
import type { TestServer } from "../local-server/testServer";
import { monthTitle } from "../src/state/budgetMonth";
import { expect, test } from "./app";

const thisMonth = monthTitle(new Date());

test("opening the budget in a new month closes the old one and awards the badge", async ({
  app,
  page,
}) => {
  const budget = { limit: 5000, spent: 4200, month: "Leden 2020" };
  await app.open({
    layout: "desktop-v2",
    state: { budget, budgetHistory: [], badges: [], history: [] },
  });
  await page.getByRole("button", { name: "Rozpočet 0 % čerpáno" }).click();

  await expect(page.getByTestId("budget-spent")).toHaveText("0 Kč");
  await expect(page.getByTestId("budget-history")).toHaveText("Leden 20204 200 Kč / 5 000 Kč");
  await expect(page.getByText("🏆 Nový odznak: Šetřílek")).toBeVisible();
});

test("the limit sheet refuses nonsense and takes a decimal comma", async ({ app, page }) => {
  const budget = { limit: 0, spent: 3000, month: thisMonth };
  await app.open({ at: "/budget", state: { budget } });
  await expect(page.getByText("Limit ještě nemáš")).toBeVisible();
  await page.getByRole("button", { name: "Upravit limit" }).click();

  const field = page.getByPlaceholder("Limit v Kč");
  await expect(field).toBeFocused();
  await field.press("Enter");
  await expect(page.getByText("Zadej platný limit")).toBeVisible();
  await page.keyboard.type("2500,40");
  await expect(field).toHaveValue("2500,40");
  await field.press("Enter");

  await expect(field).toBeHidden();
  await expect(page.getByText("z 2 500 Kč · zbývá 0 Kč")).toBeVisible();
  await expect(page.getByText("100 %", { exact: true })).toBeVisible();
  expect((await app.stored()).budget.limit).toBe(2500.4);
});

test("desktop-v2 shows the overspend and asks before a new month", async ({ app, page }) => {
  const budget = { limit: 4000, spent: 5000, month: thisMonth };
  await app.open({ layout: "desktop-v2", at: "/budget", state: { budget } });
  await expect(page.getByTestId("budget-limit")).toHaveText("z 4 000 Kč · přečerpáno o 1 000 Kč");
  await expect(page.getByText("125 %", { exact: true })).toBeVisible();

  await page.getByTestId("budget-new-month-btn").click();
  await page.getByTestId("budget-reset-cancel").click();
  await expect(page.getByTestId("budget-reset-dialog")).toBeHidden();
  await expect(page.getByTestId("budget-spent")).toHaveText("5 000 Kč");

  await page.getByTestId("budget-new-month-btn").click();
  await page.getByTestId("budget-reset-confirm").click();
  await expect(page.getByTestId("budget-spent")).toHaveText("0 Kč");
  await expect(page.getByTestId("budget-categories-empty")).toBeVisible();
});

test("the history filters its purchases and sums their items", async ({ app, page }) => {
  const history = [
    { id: "a", name: "Snídaně", date: "dnes", shop: "Trh", items: 4, price: null },
    { id: "b", name: "Dovolená", dateAt: "2020-07-01T10:00:00Z", items: 9, price: null },
  ];
  await app.open({ at: "/history", state: { history } });
  await expect(page.getByText("nákup · 4 položek")).toBeVisible();
  await expect(page.getByText("Dovolená")).toBeHidden();
  await page.getByRole("button", { name: "Vše" }).click();
  await expect(page.getByText("nákupů · 13 položek")).toBeVisible();
  await expect(page.getByText("Dovolená")).toBeVisible();
});

test("a badge whose rule holds is shown as earned before its flag is stored", async ({
  app,
  page,
}) => {
  await app.open({
    at: "/achievements",
    state: { badges: [], history: household.history.slice(0, 1) },
  });
  const tile = (name: string) => page.getByRole("listitem").filter({ hasText: name });
  await expect(tile("Sběratel").getByText("🧺")).toHaveCSS("filter", "grayscale(1)");
  await expect(tile("První nákup").getByText("🏆")).toHaveCSS("filter", "none");
});

test("an account with only its empty main basket has no statistics yet", async ({ app, page }) => {
  await app.open({ at: "/stats", state: emptyHousehold });
  await expect(page.getByText("Zatím není co počítat")).toBeVisible();
});

test("the statistics say so when the server fails", async ({ app, page, server }) => {
  app.allowErrors(/500/);
  server.fault("GetShoppingListStats", { status: 500 });
  await app.open({ at: "/stats" });
  await expect(page.getByText("Statistiku se nepovedlo načíst")).toBeVisible();
});

test("the statistics are asked for each time the page is entered", async ({
  app,
  page,
  server,
}) => {
  const stats = { listCount: 2, itemCount: 31, averageItemsPerList: 15.5 };
  server.fault("GetShoppingListStats", { reply: { stats }, times: 1 });
  await app.open({ layout: "desktop-v2", at: "/stats" });
  // A reply without its lists shows what it has.
  await expect(page.getByTestId("stat-položek")).toHaveText("Položek3115,5 na košík");
  await expect(page.getByText("Zatím nejsou žádné položky.")).toBeVisible();

  await page.getByRole("button", { name: "Rozpočet" }).click();
  await expect(page.getByTestId("budget-spent")).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId("stats-top-items").getByRole("listitem")).toHaveCount(5);
  await expect(page.getByTestId("stats-weekly-chart").getByRole("listitem")).toHaveCount(7);
  expect(server.requests("GetShoppingListStats")).toHaveLength(2);
});

test.describe("with a second device", () => {
  const serverBudget = (server: TestServer) => server.call("budgets/GetMyBudget").budget;

  function spendElsewhere(server: TestServer, amount: number): void {
    server.call("budgets/AddExpense", { model: { amount } });
  }

  test("a late rollover and a new limit leave its spend alone", async ({ app, page, server }) => {
    const budget = { limit: 5000, spent: 4200, month: "Leden 2020" };
    await app.open({ layout: "desktop-v2", state: { budget } });
    await expect.poll(async () => (await app.stored()).budget.serverId).toBeTruthy();
    server.call("budgets/ResetMonth", { model: { month: thisMonth } });
    spendElsewhere(server, 800);

    await page.getByRole("button", { name: "Rozpočet 0 % čerpáno" }).click();
    await page.getByTestId("budget-edit-btn").click();
    await page.getByPlaceholder("Limit v Kč").fill("6000");
    await page.keyboard.press("Enter");

    await expect.poll(() => serverBudget(server)).toMatchObject({ limit: 6000, spent: 800 });
    expect(server.requests("ResetMonth")).toEqual([]);
  });

  test("the merge closes the month that it has closed", async ({ app, page, server }) => {
    const budget = { limit: 5000, spent: 4200, month: "Leden 2020" };
    const state = { budget, budgetHistory: [], badges: [], history: [] };
    server.seed({ ...household, budget: { limit: 5000, spent: 800, month: thisMonth } });
    await app.open({ state });

    await expect(page.getByText("🏆 Nový odznak: Šetřílek")).toBeVisible();
    expect(await app.stored()).toMatchObject({
      budget: { spent: 800, month: thisMonth },
      budgetHistory: [budget],
      budgetCategories: [],
    });
  });

  test("a budget from before the account reaches the server", async ({ app, server }) => {
    server.seed({ ...household, budget: { limit: 0, spent: 0, month: "" } });
    spendElsewhere(server, 300);
    const budget = { limit: 5000, spent: 1500, month: thisMonth };
    await app.open({ state: { budget } });
    await expect.poll(() => serverBudget(server)).toMatchObject(budget);
  });
});
