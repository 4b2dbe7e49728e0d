import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const title = (page: Page) => page.getByRole("banner").getByRole("heading");
const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true });

test("the top bar shows the head of the page, also under a sheet", async ({ app, page }) => {
  await app.open({ at: "/categories" });
  await expect(title(page)).toHaveText("Kategorie");
  await button(page, "+ Přidat").click();
  await expect(page.getByPlaceholder("Název kategorie")).toBeVisible();
  await expect(title(page)).toHaveText("Kategorie");
  await page.goBack();
  await button(page, "Zpět").press("Enter");
  await expect(title(page)).toHaveText("Jana 👋");
});

test("the top bar tells since when the device is offline", async ({ app, page, context }) => {
  await app.open();
  await expect(page.getByRole("banner")).toContainText("Dobr");
  await page.evaluate(() => {
    localStorage.setItem("zelvio_sandbox_owner", "u1");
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
