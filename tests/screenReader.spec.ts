import { expect, test } from "./app";

test("the live region is there before its first text", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/list/l-gril" });
  const region = page.getByRole("status").and(page.locator("#live-region"));
  await expect(region).toBeEmpty();
  const field = page.getByLabel("Rychlé přidání");
  await field.fill("Rohlíky");
  await field.press("Enter");
  await expect(region).toHaveText("Přidáno: Rohlíky");
});
