import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();
const sidebar = (page: Page) => page.getByRole("complementary", { name: "Hlavní menu" });
const note = (page: Page) => page.getByLabel("Poznámka");

test("the side column leads to pages and lists, and says how much is open", async ({
  app,
  page,
}) => {
  await app.open({ rig: true, layout: "desktop-v2", at: "/notifications" });
  const current = sidebar(page).locator("[aria-current=page]");
  await expect(current).toHaveText("Notifikace2");
  await expect(sidebar(page).getByTestId("sidebar-nav-list")).toHaveText("Seznam6");

  await sidebar(page).getByRole("button", { name: "Košíky", exact: true }).focus();
  await page.keyboard.press("Enter");
  await expect(current).toHaveText("Košíky");
  await expect(page).toHaveURL(/baskets$/);
  await press(page, "Grilovačka u Nováků");
  await expect(current).toHaveText(/Grilovačka/);
  await expect(page).toHaveURL(/list\/l-gril$/);

  const group = sidebar(page).getByRole("button", { name: "Moje košíky" });
  await group.click();
  await expect(group).toHaveAttribute("aria-expanded", "false");
  await expect(current).toHaveCount(0);
});

test("a message can be answered", async ({ app, page }) => {
  await app.open({ rig: true, layout: "desktop-v2", at: "/notifications" });
  await press(page, "Smazat");
  await expect(page.getByRole("status")).toContainText("Recept přesunut do Koše");
  await page.getByText("Vrátit zpět").click();
  await expect(page.getByText("Recept je zpátky")).toBeVisible();
  await expect(page.getByTestId("toast")).toBeHidden();
});

test("a celebration lets clicks through and ends", async ({ app, page }) => {
  await app.open({ rig: true, layout: "desktop-v2", at: "/notifications" });
  await press(page, "Oslavit");
  await expect(page.getByRole("status")).toContainText("Všechno nakoupeno");
  await note(page).click();
  await expect(note(page)).toBeFocused();
  await expect(page.getByTestId("celebration")).toHaveCount(0);
});

test("pages and their messages work without a frame that can't be loaded", async ({
  app,
  page,
}) => {
  app.allowErrors(/Lazy route chunk failed to load|Failed to load resource/);
  let loads = 0;
  page.on("load", () => {
    loads += 1;
  });
  await page.route("**/assets/{Sidebar,Overlays}-*.js", (route) => route.abort());
  await app.open({ rig: true, layout: "desktop-v2", at: "/notifications" });
  await expect.poll(() => loads).toBe(2);
  await press(page, "Smazat");
  await expect(page.getByRole("status")).toContainText("Recept přesunut do Koše");
  expect(loads).toBe(2);
});
