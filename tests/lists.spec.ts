import { layoutSizes } from "../dev/openApp";
import { expect, test } from "./app";

test("takes a removal back while another tab shows the same list", async ({
  app,
  page,
  context,
}) => {
  const items = ["Mléko", "Chléb"].map((name) => ({ id: name, name }));
  const state = { lists: [{ id: "l", name: "Víkend", items }], activeListId: "l" };
  await app.open({ rig: true, at: "/history", state });
  const other = await context.newPage();
  await other.setViewportSize(layoutSizes.mobile);
  await other.goto(page.url());
  await expect(other.getByRole("listitem")).toHaveCount(2);

  await page.getByRole("listitem").filter({ hasText: "Mléko" }).getByText("Smazat").click();
  await expect(other.getByRole("listitem")).toHaveCount(1);
  await page.getByRole("button", { name: "Vrátit" }).click();
  await expect(page.getByRole("listitem")).toHaveCount(2);
  await expect(other.getByRole("listitem")).toHaveCount(2);
});
