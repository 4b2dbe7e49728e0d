import { AxeBuilder } from "@axe-core/playwright";
import { expect, test } from "./app";
import { androidPhone } from "./nativeShell";

test("a row shows its tip first and acts on the second tap; its switch skips the tip", async ({
  app,
  page,
}) => {
  await app.open({ at: "/settings" });
  await page.getByRole("switch", { name: "Hotové položky na konec" }).click();
  await expect(page.getByRole("switch", { name: "Přesun až po odklikání" })).toBeHidden();
  await page.getByRole("button", { name: "Tmavé", exact: true }).click();
  await expect(page.locator("html")).toHaveAttribute("data-theme", "dark");
  await page.getByRole("combobox", { name: "Jazyk hlasového záznamu" }).selectOption("Automaticky");
  await page.getByRole("slider", { name: "Délka ťuknutí" }).press("Home");
  await expect(page.getByText("1 ms · síla 200")).toBeVisible();
  await expect(page.getByRole("note")).toBeHidden();
  await expect
    .poll(() => app.stored())
    .toMatchObject({
      prefs: { doneToBottom: false, doneToBottomDelay: true, hapticMs: 1 },
      voice: { language: "auto" },
    });

  const bottomNav = page.getByRole("button", { name: /^Spodní menu/ });
  await bottomNav.click();
  await expect(page.getByRole("note")).toContainText("Komunita uprostřed");
  await bottomNav.click();
  const picker = page.getByRole("group", { name: "Moduly spodního menu" });
  await expect(picker.getByRole("button", { name: "Recepty" })).toBeDisabled();
  await picker.getByRole("button", { name: "Mapa 2" }).click({ position: { x: 70, y: 20 } });
  await picker.getByRole("button", { name: "Recepty" }).click();
  await picker.getByRole("button", { name: "Posunout Recepty doleva" }).click();
  await expect
    .poll(async () => (await app.stored()).prefs.bottomNavModules)
    .toEqual(["basket", "recipes", "calendar"]);
});

test("the native app offers its calendars, and sliders only for a custom pulse", async ({
  app,
  page,
}) => {
  await androidPhone(page);
  await app.open({ at: "/settings", state: { prefs: { localVoiceOnly: true } } });
  await expect(page.getByRole("button", { name: "Kalendáře z telefonu" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Umělá inteligence", exact: true })).toBeDisabled();
  await expect(
    page.getByRole("button", { name: "Telefon", exact: true, pressed: true }),
  ).toBeVisible();
  await expect(page.getByRole("slider")).toHaveCount(0);
  await page.getByRole("button", { name: "Vlastní", exact: true }).click();
  await expect(page.getByRole("slider")).toHaveCount(2);
});

test("the economy model is sent only after a confirmation; a failure keeps the tier", async ({
  app,
  page,
  server,
}) => {
  app.allowErrors(/status of 500/);
  await app.open({ at: "/settings" });
  const photos = page.getByRole("group", { name: "Model na fotky" });
  for (const answer of ["Zrušit", "Přepnout"]) {
    await photos.getByRole("button", { name: "Úsporný" }).click();
    await page.getByRole("button", { name: answer }).click();
    await expect(page.locator(".dialog")).toHaveCount(0);
  }
  await expect(photos.getByRole("button", { pressed: true })).toHaveText("Úsporný");
  expect(server.requests("UpdateMyAiModels").map(({ body }) => body)).toEqual([
    { model: { audioTier: "quality", visionTier: "economy" } },
  ]);

  server.fault("UpdateMyAiModels", { status: 500, reply: { message: "Teď to nejde." } });
  await photos.getByRole("button", { name: "Kvalitní" }).click();
  await expect(page.getByText("Teď to nejde.")).toBeVisible();
  await expect(photos.getByRole("button", { pressed: true })).toHaveText("Úsporný");
});

test("desktop-v2 shows every section accessibly", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/settings" });
  await page.emulateMedia({ reducedMotion: "reduce" });
  await page.getByTestId("switch-big-basket").press("Tab");
  await expect(page.getByRole("tooltip")).toContainText("Platí v úzkém okně");

  for (const id of ["profil", "zabezpeceni", "ai", "zkratky", "lokalni", "data", "notifikace"]) {
    const entry = page.getByTestId(`settings-nav-${id}`);
    await entry.click();
    await expect(page.getByTestId("settings-title")).toHaveText(await entry.innerText());
    // Legacy mode spares opening a blank page for every run.
    const axe = new AxeBuilder({ page }).setLegacyMode().include(".ds-settings");
    expect((await axe.analyze()).violations).toEqual([]);
  }
  await page.getByTestId("switch-notif-master").click();
  await expect(page.locator("[inert]").getByTestId("switch-notif-badge")).toBeChecked();
});

test("desktop-v2 switches to the classic design and back", async ({ app, page }) => {
  await app.open({ layout: "desktop-v2", at: "/settings" });
  await page.getByTestId("settings-nav-vzhled").click();
  await page.getByTestId("switch-desktop-v2").click();
  await page.getByRole("button", { name: /^Vzhled/ }).click();
  await page.getByRole("switch", { name: "Nový vzhled", checked: false }).click();
  await expect(page.getByTestId("settings-title")).toHaveText("Předvolby");
});

test("a first visitor reads the policy from the data notice, which then stays away", async ({
  app,
  page,
}) => {
  // With text this large the notice has to scroll.
  await page.addInitScript(() =>
    addEventListener("DOMContentLoaded", () => {
      document.documentElement.style.fontSize = "200%";
    }),
  );
  await app.open({ state: null, noticeSeen: false, width: 360 });
  const notice = page.getByRole("dialog", { name: "Jak nakládáme s tvými daty" });
  await expect(notice.getByRole("heading")).toBeInViewport({ ratio: 1 });
  await notice.getByRole("button", { name: "Co přesně se ukládá do zařízení" }).click();
  await expect(notice.getByRole("listitem").first()).toContainText("kvelo_v1");
  await page.keyboard.press("Escape");
  await notice.getByRole("link", { name: "Zásadách ochrany osobních údajů" }).click();
  const heading = page.getByRole("heading", { name: "1. Jak nás kontaktovat" });
  await heading.click();
  await page.reload();
  await heading.click();
  await expect(notice).toBeHidden();
});
