import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();
const dialog = (page: Page) => page.getByRole("dialog");
const nameField = (page: Page) => page.getByLabel("Název");
const log = (page: Page) => page.getByTestId("log");

test.beforeEach(async ({ app, page }) => {
  await app.open({ rig: true, layout: "desktop-v2", at: "/stores" });
  await press(page, "Nový obchod");
  await expect(nameField(page)).toBeFocused();
});

test("a dialog keeps the focus, and Escape gives it back to what had it", async ({ page }) => {
  for (let step = 0; step < 6; step += 1) {
    await page.keyboard.press("Tab");
    await expect(dialog(page).locator(":focus")).toHaveCount(1);
  }
  await page.keyboard.press("Escape");
  await expect(page.getByRole("button", { name: "Nový obchod" })).toBeFocused();
  await expect(log(page)).toHaveText("zavřeno");
});

test("Back closes the dialog and leaves the page", async ({ page }) => {
  await page.goBack();
  await expect(dialog(page)).toBeHidden();
  await expect(log(page)).toHaveText("zavřeno");
  await expect(page).toHaveURL(/stores$/);
});

test("a click beside the box closes it, and the next one reaches the page", async ({ page }) => {
  // Slowly, so that the dialog is still fading when the next click comes.
  await page
    .locator(".ds-backdrop")
    .evaluate((backdrop) => backdrop.style.setProperty("--duration-normal", "20s"));
  await page.mouse.click(20, 880);
  await expect(log(page)).toHaveText("zavřeno");
  await page.getByText("Obnovit").click();
  await expect(log(page)).toHaveText("zavřeno, obnoveno");
  await expect(page.locator(".ds-backdrop")).toBeAttached();
});

test("the form leaves before the question enters, and comes back", async ({ page }) => {
  await press(page, "Smazat");
  await expect(page.getByRole("button", { name: "Ponechat" })).toBeFocused();
  await expect(nameField(page)).toHaveCount(0);
  await expect(page.getByTestId("dialog")).toHaveCSS("max-width", "420px");
  await press(page, "Ponechat");
  await expect(nameField(page)).toBeFocused();
  await expect(page.getByTestId("dialog")).toHaveCSS("max-width", "520px");
});

test("Enter saves only what can be saved, Ctrl+Enter leaves it to the form", async ({ page }) => {
  await page.keyboard.press("Enter");
  await expect(dialog(page)).toBeVisible();
  await page.keyboard.press("Control+Enter");
  await expect(log(page)).toHaveText("bez názvu");
  await press(page, "Nový obchod");
  await nameField(page).fill("Lidl");
  await page.keyboard.press("Enter");
  await expect(log(page)).toHaveText("bez názvu, uloženo Lidl");
});
