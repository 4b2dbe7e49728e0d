import { expect, test } from "./app";

test("a deleted list comes back from the trash or goes for good", async ({ app, page }) => {
  await app.open({ at: "/trash" });
  const entry = (name: string) => page.locator(".trash-entry", { hasText: name });
  await expect(entry("Lyže")).toContainText("zmizí za");
  await entry("Lyže").getByRole("button", { name: "Vrátit" }).click();
  await expect(entry("Lyže")).toHaveCount(0);

  await page.getByRole("button", { name: "Vysypat koš" }).click();
  await page.getByText("OK", { exact: true }).click();
  await expect(page.getByText("Koš je prázdný")).toBeVisible();
  const { lists, trash } = await app.stored();
  expect(lists.some(({ name }) => name.includes("Lyže"))).toBe(true);
  expect(trash).toEqual([]);
});
