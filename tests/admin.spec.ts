import { expect, test } from "./app";

test("the operator console is locked for an ordinary user", async ({ app, page, server }) => {
  await app.open({ at: "/admin" });
  await expect(page.getByText("Jen pro administrátora")).toBeVisible();
  expect(server.requests("/api/admin/")).toHaveLength(1);
});

test("the operator changes the prompt and reads the usage", async ({ app, page, server }) => {
  app.allowErrors(/Failed to load resource/);
  const slices = [
    { operation: "ParseCartItems", promptVersion: "v3", calls: 2, costCzk: "3.5" },
    { operation: "Icon", calls: 1 },
  ];
  const users = [{ userId: "u1", label: "Jana", calls: 3, costCzk: 3.5, slices }];
  server.fault("GetAiUsage", { reply: { periodLabel: "červen", calls: 3, costCzk: 3.5, users } });
  await app.open({ at: "/admin", as: "operator" });
  const prompt = (name: string) => page.getByRole("button", { name });
  await expect(prompt("Optimalizovaná · 10,3 tis.")).toHaveAttribute("aria-pressed", "true");

  await prompt("Optimalizovaná").click();
  server.fault("SetParsePrompt", { status: 400, reply: { message: "Teď ne." }, times: 1 });
  await prompt("Kratší").click();
  await expect(page.getByText("Teď ne.")).toBeVisible();
  await expect(prompt("Kratší")).toHaveAttribute("aria-pressed", "false");
  await prompt("Kratší").click();
  await expect(page.getByText("Prompt rozboru uložen — platí hned pro všechny")).toBeVisible();
  await expect(prompt("Kratší")).toHaveAttribute("aria-pressed", "true");
  expect(server.requests("SetParsePrompt")).toHaveLength(2);

  await page.getByRole("button", { name: "Jana 3 volání · 3,50 Kč" }).click();
  await expect(page.getByRole("note")).toHaveText(
    "Rozbor košíku · prompt v3 · 2× · 3,50 Kč\nIkona · 1× · 0,00 Kč",
  );
});
