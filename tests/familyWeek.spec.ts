import { readFile } from "node:fs/promises";
import type { Page } from "@playwright/test";
import { accounts } from "../local-server/records/accounts";
import { expect as baseExpect, test } from "./app";
import { fakeMicrophone } from "./microphone";
import { sheetStops } from "./pages";
import { skipTour, tourOf } from "./tour";

// Most steps wait for a whole start of the app, beside a second browser.
const expect = baseExpect.configure({ timeout: 30_000 });

const password = "dlouhé heslo";

const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });
const text = (page: Page, shown: string | RegExp) =>
  page.getByText(shown).filter({ visible: true }).first();
const row = (page: Page, name: string) => page.getByRole("listitem").filter({ hasText: name });

async function register(page: Page, name: string, email: string): Promise<void> {
  await button(page, "Vytvořit účet zdarma").click();
  await page.getByLabel("Jméno a příjmení").fill(name);
  await page.getByLabel("E-mail").fill(email);
  await page.getByLabel("Heslo").fill(password);
  await button(page, "Vytvořit účet").click();
}

/** The first tap on a profile row opens its tip, the second one acts. */
async function runRow(page: Page, label: string): Promise<void> {
  const action = button(page, new RegExp(`^${label}`));
  if ((await action.getAttribute("aria-expanded")) === "false") await action.click();
  await action.click();
}

test("a family's week, from an empty device to a deleted account", async ({
  app,
  page,
  context,
  server,
}) => {
  test.slow();
  test.setTimeout(300_000);
  app.allowErrors(/ERR_INTERNET_DISCONNECTED|status of 40[01]/);
  const mic = await fakeMicrophone(page);
  const adam = await app.openOtherDevice({ layout: "desktop-v2", state: null });
  const evasAccount = () => accounts(server.db).find("email", "eva@example.cz");

  /** Reloads the app, so each step also starts from what the earlier ones have stored. */
  async function reopen(path: string): Promise<void> {
    // A create whose answer is cut off would be sent again.
    await expect.poll(() => page.evaluate("localStorage.zelvio_sync_queue ?? '[]'")).toBe("[]");
    await page.goto("about:blank");
    await page.goto(`${server.url}/#!${path}`);
  }

  await test.step("Eva reads the notice, registers and takes the tour", async () => {
    await app.open({ state: null, noticeSeen: false });
    await page.getByRole("link", { name: "Zásadách ochrany osobních údajů" }).click();
    await expect(page).toHaveURL(/privacy$/);
    await button(page, "Zpět").click();
    await register(page, "Eva Malá", "eva@example.cz");
    await button(page, "Další").click();
    await button(page, "Krok 19").click();
    await button(page, "Začni!").click();
    await expect(tourOf(page)).toBeHidden();
    await expect(page.getByRole("banner")).toContainText("Eva");
  });

  await test.step("she dictates and types the shopping", async () => {
    await button(page, "Nový košík").first().click();
    await page.getByPlaceholder("Název seznamu").fill("Na týden");
    await button(page, "Vytvořit").first().click();
    await expect(page.locator(".hero-card")).toContainText("Na týden");
    await button(page, "Na týden").first().click();
    await expect(text(page, "Žádné položky")).toBeVisible();
    server.switches.heard = "dvě mlíka a chleba";
    await button(page, /Ťukni pro/).click();
    await expect.poll(() => server.requests("UploadChunk").length).toBeGreaterThan(0);
    await button(page, "Zastavit nahrávání").click();
    await expect(row(page, "Chléb")).toBeVisible();
    await button(page, "Přidat položku").click();
    await page.getByLabel("Název položky").fill("Máslo");
    await button(page, "Přidat").first().click();
    await expect(row(page, "Máslo")).toBeVisible();
  });

  await test.step("she invites Adam, who registers on the desktop", async () => {
    await reopen("/family");
    await button(page, "Přidat rodinu").click();
    await page.getByLabel("Název rodiny").fill("Malí");
    await page.keyboard.press("Enter");
    await button(page, /Malí.*1 z 5 členů/).click();
    await button(page, "Vytvořit pozvánku").click();
    await expect(text(page, "Jen odkaz")).toBeVisible();
    const { families } = server.call("families/GetMyFamilies", {}, evasAccount()?.userId);
    await register(adam, "Adam Malý", "adam@example.cz");
    await skipTour(adam);
    await adam.goto(families[0].invites[0].url);
    await expect(text(adam, "Jsi v rodině Malí")).toBeVisible();
  });

  await test.step("they shop together, Eva offline for a while", async () => {
    await reopen("/");
    await button(page, "Na týden").first().click();
    await button(page, "Menu seznamu").click();
    const sharing = page.getByRole("switch", { name: "Sdílet s Malí" });
    await sheetStops(sharing);
    await sharing.click();
    await expect(sharing).toBeChecked();
    await page.keyboard.press("Escape");
    await expect(sharing).toBeHidden();
    await button(adam, /Na týden/)
      .first()
      .click();
    await expect(text(adam, "Máslo")).toBeVisible();

    await context.setOffline(true);
    await row(page, "Mléko").click();
    await adam.getByRole("checkbox", { name: /Chléb/ }).click();
    await expect(page.getByRole("banner")).toContainText("33% hotovo");
    await context.setOffline(false);
    await expect(page.getByRole("banner")).toContainText("67% hotovo");
    await expect(adam.getByRole("tab", { name: "Hotové 2" })).toBeVisible();
  });

  await test.step("she dictates a recipe and cooks from it", async () => {
    server.switches.heard = undefined;
    await reopen("/recipes/voice");
    await button(page, "Spustit nahrávání").click();
    await mic.say("recept na lívance 2 vejce postup osmaž");
    await button(page, "Hotovo").click();
    await expect(text(page, 'Recept „Lívance" založen ✨')).toBeVisible();
    await page.getByText("Postup", { exact: true }).click();
    await button(page, /^Osmaž/i).click();
    await expect(page.locator(".recipe-step-badge")).toHaveText(["✓"]);
  });

  await test.step("she plans a task in the calendar", async () => {
    await reopen("/calendar");
    await page.getByRole("tab", { name: "Den", exact: true }).click();
    await button(page, "Nový úkol").click();
    await page.getByLabel("Název úkolu").fill("Zubař");
    await page.keyboard.press("Enter");
    await expect(text(page, "přidán do košíku")).toBeVisible();
  });

  await test.step("she saves a place and shares her map", async () => {
    await reopen("/map/place/new?name=Chata&lat=49.6&lng=17.2");
    await button(page, "Uložit").last().click();
    await expect(text(page, "Místo uloženo")).toBeVisible();
    await reopen("/map");
    await button(page, "Sdílet mapu").click();
    await page.getByRole("switch", { name: "Sdílet s Malí" }).click();
    await expect(text(page, "přes rodinu")).toBeVisible();
    await adam.reload();
    await expect.poll(() => app.stored(adam)).toMatchObject({ mapPlaces: [{ name: "Chata" }] });
  });

  await test.step("Adam plans a task and is reminded of it", async () => {
    // In the past, so that his tokens stay valid.
    await adam.clock.install({ time: new Date("2026-06-01T10:00+02:00") });
    await adam.goto("about:blank");
    await adam.goto(`${server.url}/#!/calendar`);
    await button(adam, "Přidat úkol").click();
    await adam.getByLabel("Název", { exact: true }).fill("Pošta");
    await adam.getByRole("switch", { name: /Celý den/ }).click();
    await adam.getByLabel("Čas od").fill("10:30");
    await button(adam, "Připomenutí").click();
    await button(adam, "10 minut předem").click();
    await adam.getByRole("dialog").getByRole("button", { name: "Přidat úkol" }).click();
    await expect(text(adam, "přidán do košíku")).toBeVisible();
    await adam.clock.fastForward("20:00");
    await expect(text(adam, /⏰.*Pošta/)).toBeVisible();
  });

  await test.step("Eva sets a budget", async () => {
    await reopen("/budget");
    await button(page, /Upravit limit/).click();
    await page.getByPlaceholder("Limit v Kč").fill("8000");
    await page.keyboard.press("Enter");
    await expect(text(page, "z 8 000 Kč")).toBeVisible();
  });

  await test.step("she backs up, signs out and in", async () => {
    await reopen("/profile");
    const downloading = page.waitForEvent("download");
    await runRow(page, "Exportovat data");
    const file = await readFile(await (await downloading).path(), "utf8");
    // The file escapes some letters.
    const backup = JSON.stringify(JSON.parse(file));
    for (const name of ["Na týden", "Lívance", "Zubař", "Chata"]) expect(backup).toContain(name);

    await button(page, /Odhlásit se/).click();
    await button(page, "OK").click();
    await button(page, "Přihlásit se").click();
    await page.getByLabel("E-mail").fill("eva@example.cz");
    await page.getByLabel("Heslo").fill(password);
    await button(page, "Přihlásit se").click();
    await expect(text(page, "Na týden")).toBeVisible();
  });

  await test.step("she deletes her account", async () => {
    await reopen("/profile");
    await runRow(page, "Smazat účet trvale");
    await Promise.all([page.waitForEvent("load"), button(page, "OK").click()]);
    await expect(button(page, "Vytvořit účet zdarma")).toBeVisible();
    expect(evasAccount()).toBeUndefined();
  });
});
