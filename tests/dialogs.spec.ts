import type { Locator, Page } from "@playwright/test";
import type { TestServer } from "../local-server/testServer";
import { type App, expect, test } from "./app";
import { expectAddress, expectPage, openRoute } from "./pages";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();
const dialog = (page: Page) => page.getByRole("dialog");
const nameField = (page: Page) => dialog(page).getByRole("textbox", { name: "Název" });
const opener = (page: Page) => page.getByRole("button", { name: "Upravit košík" });

test.describe("a dialog", () => {
  test.beforeEach(async ({ app, page }) => {
    await app.open({ layout: "desktop-v2", at: "/list/l-gril" });
    await opener(page).click();
    await expect(nameField(page)).toBeFocused();
  });

  test("traps the focus, and Escape returns it to the opener", async ({ page }) => {
    await dialog(page).getByRole("button", { name: "Uložit změny" }).focus();
    for (const key of ["Tab", "Tab", "Shift+Tab", "Shift+Tab", "Shift+Tab"]) {
      await page.keyboard.press(key);
      await expect(dialog(page).locator(":focus")).toHaveCount(1);
    }
    await page.keyboard.press("Escape");
    await expect(dialog(page)).toBeHidden();
    await expect(opener(page)).toBeFocused();
  });

  test("closes on Back without leaving the page", async ({ page }) => {
    await page.goBack();
    await expect(dialog(page)).toBeHidden();
    await expect(page).toHaveURL(/l-gril$/);
  });

  test("closes on a backdrop click, and lets the next click through while fading", async ({
    page,
  }) => {
    // Slowly, so that the dialog is still fading when the next click comes.
    const backdrop = page.locator(".ds-backdrop");
    await backdrop.evaluate(({ style }) => style.setProperty("--duration-normal", "60s"));
    await page.mouse.click(20, 880);
    const tab = page.locator("[role=tab]", { hasText: "Hotové" });
    await tab.click();
    await expect(tab).toHaveAttribute("aria-selected", "true");
    await expect(backdrop).toBeAttached();
  });

  test("saves by Ctrl+Enter after a click that has focused no control", async ({ page }) => {
    await nameField(page).fill("Táborák");
    await dialog(page).getByRole("heading").click();
    await page.keyboard.press("Control+Enter");
    await expect(dialog(page)).toBeHidden();
  });

  test("swaps its form for the delete confirmation, and back", async ({ page }) => {
    const box = page.getByTestId("basket-dialog");
    await press(page, "Smazat");
    await expect(page.getByRole("button", { name: "Ponechat" })).toBeFocused();
    await expect(nameField(page)).toHaveCount(0);
    await expect(box).toHaveCSS("max-width", "420px");
    await press(page, "Ponechat");
    await expect(nameField(page)).toBeFocused();
    await expect(box).toHaveCSS("max-width", "520px");
  });
});

test("Enter and Ctrl+Enter validate before saving", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/list/l-gril" });
  for (const [key, name] of [
    ["Enter", "Ohýnek"],
    ["Control+Enter", "Táborák"],
  ] as const) {
    await opener(page).click();
    await nameField(page).fill("");
    await page.keyboard.press(key);
    await expect(page.getByText("Zadejte název košíku").first()).toBeVisible();
    await nameField(page).fill(name);
    await page.keyboard.press(key);
    await expect(dialog(page)).toBeHidden();
    await expect(page.getByRole("main").getByRole("button", { name })).toBeVisible();
  }
});

async function openPlaceForm(app: App, page: Page, server: TestServer) {
  server.fault("GetPlaceBrief", { reply: {} });
  await app.open({ layout: "desktop-v2", at: "/map" });
  await page.getByTestId("map-place-list").getByRole("button", { name: /Doma/ }).first().click();
  await page
    .getByTestId("place-card")
    .getByRole("button", { name: /Upravit/ })
    .click();
  return page.getByTestId("place-form");
}

test("a link to another form asks about unsaved changes first", async ({ app, page, server }) => {
  const form = await openPlaceForm(app, page, server);
  const address = form.getByRole("textbox", { name: "Adresa" });
  const link = form.getByRole("button", { name: "Nová kategorie" });
  const question = page.getByRole("dialog", { name: "Neuložené změny" });
  await address.fill("Zahradní 7");
  await link.click();
  await expect(question).toContainText("Místo má rozdělané údaje");
  await page.keyboard.press("Escape");
  await expect(question).toBeHidden();
  await expect(address).toHaveValue("Zahradní 7");
  await link.click();
  await question.getByRole("button", { name: "Uložit změny" }).click();
  await expect(form).toBeHidden();
  await expectAddress(page, "/map/category/new");
  const place = (await app.stored()).mapPlaces.find(({ name }) => name === "Doma");
  expect(place?.addr).toBe("Zahradní 7");
});

test("while the submit button is disabled, Enter does nothing and Ctrl+Enter validates", async ({
  app,
  page,
  server,
}) => {
  const form = await openPlaceForm(app, page, server);
  const name = form.getByRole("textbox", { name: "Název" });
  const message = page.getByText("Zadej název místa");
  await name.fill("");
  await expect(page.getByTestId("place-form-submit")).toBeDisabled();
  await name.press("Enter");
  // Not retried: a toast would go away by itself.
  expect(await message.count()).toBe(0);
  await name.press("Control+Enter");
  await expect(message).toBeVisible();
  await expect(form).toBeVisible();
});

test("a notification closes a dialog, but asks about unsaved changes first", async ({
  app,
  page,
}) => {
  await app.open({ layout: "desktop-v2", at: "/list/l-gril" });
  await opener(page).click();
  await nameField(page).fill("Ohýnek");
  await openRoute(page, "trash");
  const question = page.getByRole("dialog", { name: "Neuložené změny" });
  await question.getByRole("button", { name: "Zahodit" }).click();
  await expectPage(page, "trash", "/trash");
  await expect(dialog(page)).toHaveCount(0);

  await page.goBack();
  await opener(page).click();
  await expect(nameField(page)).toBeFocused();
  await openRoute(page, "trash");
  await expectPage(page, "trash", "/trash");
  await expect(dialog(page)).toHaveCount(0);
});

test("a menu closes when another page opens", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/recipes" });
  await page.getByRole("button", { name: "Menu receptu" }).first().click();
  await expect(dialog(page)).toBeVisible();
  await openRoute(page, "trash");
  await expectPage(page, "trash", "/trash");
  await expect(dialog(page)).toBeHidden();
});

for (const hasTouch of [false, true]) {
  test.describe(hasTouch ? "by touch" : "by mouse", () => {
    test.use({ hasTouch });

    test("a press beside an open menu only closes the menu", async ({ app, page }) => {
      const press = (target: Locator) => (hasTouch ? target.tap() : target.click());
      await app.open({ layout: "desktop-v2", at: "/calendar" });
      await press(page.getByRole("button", { name: "Přidat úkol" }).first());
      const form = page.getByRole("dialog", { name: "Nový úkol" });
      await form.getByLabel("Název").fill("Zubař");
      const cancel = await form.getByRole("button", { name: "Zrušit" }).boundingBox();
      const menu = page.getByRole("dialog", { name: "Připomenutí před termínem" });
      for (const { x, y } of [cancel ?? { x: 0, y: 0 }, { x: 0, y: 0 }]) {
        await press(form.getByRole("button", { name: "Připomenutí" }));
        await expect(menu).toBeVisible();
        await (hasTouch ? page.touchscreen.tap(x + 5, y + 5) : page.mouse.click(x + 5, y + 5));
        await expect(menu).toBeHidden();
        await expect(page.getByRole("dialog")).toHaveCount(1);
      }
      await press(form.getByRole("button", { name: "Připomenutí" }));
      await press(menu.getByRole("button", { name: "30 minut předem" }));
      await expect(menu).toBeHidden();
      await expect(form.getByRole("button", { name: "30 min" })).toBeVisible();
    });
  });
}
