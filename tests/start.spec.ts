import { expect, type LayoutName, test } from "./app";

for (const layout of ["mobile", "desktop", "desktop-v2"] satisfies LayoutName[]) {
  test(`starts with the stored lists in the ${layout} layout`, async ({ app, page }) => {
    await app.open({ layout });
    await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
  });
}

test("shows the chosen theme from the first paint on", async ({ app, page }) => {
  let letProgramLoad = () => {};
  const painted = new Promise<void>((resolve) => {
    letProgramLoad = resolve;
  });
  await page.route("**/*.js", async (route) => {
    await painted;
    await route.continue();
  });
  const opened = app.open({ state: { theme: "dark" } });
  const firstLayer = page.locator("#boot-loader");
  await expect(firstLayer).toHaveCSS("background-color", "rgb(21, 22, 29)");
  letProgramLoad();
  await opened;
  await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
  await expect(firstLayer).toHaveCount(0);
  await expect(page.locator("html")).toHaveAttribute("data-theme", "dark");
});

test.describe("offline", () => {
  test.use({ serviceWorkers: "allow" });

  test("starts again without a network", async ({ app, page, context }) => {
    await app.open();
    await page.evaluate(() => navigator.serviceWorker.ready);
    await context.setOffline(true);
    await page.reload();
    await expect(page.getByText("Víkendový nákup").first()).toBeVisible();
  });
});
