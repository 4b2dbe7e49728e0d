import { expect, test } from "./app";

test("changes the layout with the width of the window and stays on its page", async ({
  app,
  page,
}) => {
  await app.open({ rig: true, layout: "desktop", at: "/list/a" });
  const html = page.locator("html");
  const title = page.locator(".page-current h3");
  await expect(title).toHaveText("Seznam a");
  await expect(html).toHaveClass(/is-desktop/);

  await page.setViewportSize({ width: 600, height: 800 });
  await expect(html).not.toHaveClass(/is-desktop|nav-off/);
  await expect(title).toHaveText("Seznam a");
  await page.getByRole("button", { name: "Menu", exact: true }).click();
  await expect(page.getByRole("heading", { name: "Menu seznamu" })).toBeVisible();
  await page.goBack();

  await page.setViewportSize({ width: 900, height: 800 });
  await expect(html).toHaveClass(/is-desktop/);
  await expect(title).toHaveText("Seznam a");
  await page.getByRole("button", { name: "Úvod" }).click();
  await expect(title).toHaveText("Domů");
});

test("a sheet may be opening while the layout changes", async ({ app, page }) => {
  await app.open({ rig: true, layout: "desktop", at: "/list/a" });
  const title = page.locator(".page-current h3");
  const menu = page.getByRole("button", { name: "Menu", exact: true });
  for (const [width, sinceClick] of [
    [1000, 0],
    [400, 0],
    [1000, 200],
    [400, 200],
  ] as const) {
    await menu.evaluate((button: HTMLElement, ms) => {
      button.click();
      return new Promise((resolve) => setTimeout(resolve, ms));
    }, sinceClick);
    await page.setViewportSize({ width, height: 800 });
    await expect(title).toHaveText("Seznam a");
    await expect(async () => {
      await menu.evaluate((button: HTMLElement) => button.click());
      await expect(page.getByRole("heading", { name: "Menu seznamu" })).toBeVisible();
    }).toPass();
    await page.goBack();
    await expect(page.getByRole("heading", { name: "Menu seznamu" })).toBeHidden();
  }
});

test("a phone that is turned under a question still asks the next one", async ({ app, page }) => {
  await app.open({ at: "/trash" });
  const empty = page.getByRole("button", { name: "Vysypat koš" });
  const question = page.getByRole("dialog");
  await empty.click();
  await expect(question).toBeVisible();
  await page.setViewportSize({ width: 844, height: 390 });
  await expect(question).toBeHidden();
  await page.setViewportSize({ width: 390, height: 844 });
  await empty.click();
  await expect(question).toBeVisible();
});
