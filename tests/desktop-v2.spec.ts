import type { Page } from "@playwright/test";
import { expect, test } from "./app";

const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).click();
const note = (page: Page) => page.getByLabel("Poznámka");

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
  await page.route("**/assets/Overlays-*.js", (route) => route.abort());
  await app.open({ rig: true, layout: "desktop-v2", at: "/notifications" });
  await expect.poll(() => loads).toBe(2);
  await press(page, "Smazat");
  await expect(page.getByRole("status")).toContainText("Recept přesunut do Koše");
  expect(loads).toBe(2);
});
