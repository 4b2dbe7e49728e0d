import { readFile } from "node:fs/promises";
import type { Page } from "@playwright/test";
import { household } from "../dev/household";
import { accounts } from "../local-server/records/accounts";
import { lists } from "../local-server/records/lists";
import { recipes } from "../local-server/records/recipes";
import { expect, test } from "./app";
import { androidPhone } from "./nativeShell";
import { skipTour } from "./tour";

const button = (page: Page, name: string | RegExp) =>
  page.getByRole("button", { name, exact: true });

/** The first tap on a row opens its tip, the second one acts. */
async function runRow(page: Page, label: string): Promise<void> {
  const row = button(page, new RegExp(`^${label}`));
  if ((await row.getAttribute("aria-expanded")) === "false") await row.click();
  await row.click();
}

async function chooseBackup(page: Page, name: string, text: string): Promise<void> {
  const chooser = page.waitForEvent("filechooser");
  await runRow(page, "Načíst ze zálohy");
  await (await chooser).setFiles({ name, mimeType: "application/json", buffer: Buffer.from(text) });
}

async function confirmAndReload(page: Page): Promise<void> {
  await Promise.all([page.waitForEvent("load"), button(page, "OK").click()]);
}

test.describe("backup", () => {
  test("export, clear and restore bring back what only the device had", async ({
    app,
    page,
    server,
  }) => {
    await app.open({ at: "/profile" });
    const purchases = page.getByRole("listitem").filter({ hasText: "Nákupů" });
    const downloading = page.waitForEvent("download");
    await runRow(page, "Exportovat data");
    const download = await downloading;
    expect(download.suggestedFilename()).toMatch(/^kvelo-export-\d{8}\.json$/);
    const backup = await readFile(await download.path(), "utf8");

    await runRow(page, "Vymazat vše");
    await confirmAndReload(page);
    await skipTour(page);
    await expect(purchases).toHaveText("0 Nákupů");
    expect((await app.stored()).auth).toMatchObject({ mode: "logged", user: { sub: "u1" } });

    await chooseBackup(page, "<img src=x>.json", backup);
    await expect(page.locator(".dialog")).toContainText("ze souboru „<img src=x>.json");
    await confirmAndReload(page);
    await expect(purchases).toHaveText(`${household.history.length} Nákupů`);
    expect(server.requests("CreateStore")).toEqual([]);
  });

  test("a backup of another account is uploaded to the user's own", async ({
    app,
    page,
    server,
  }) => {
    await app.open({ as: "petr", at: "/profile" });
    const backup = {
      auth: household.auth,
      migrationDone: true,
      lists: [{ id: "srv-1", serverId: 1, name: "Chata", items: [] }],
      recipes: [{ id: "srv-1", serverId: 1, name: "Guláš", ingredients: [], steps: [] }],
      stores: [],
    };
    await chooseBackup(page, "jana.json", JSON.stringify(backup));
    await confirmAndReload(page);
    const uploaded = () =>
      [lists, recipes].flatMap((table) =>
        table(server.db)
          .where("ownerUserId", "u3")
          .map(({ name }) => name),
      );
    await expect.poll(uploaded).toEqual(expect.arrayContaining(["Chata", "Guláš"]));
    expect((await app.stored()).auth.user?.sub).toBe("u3");
  });

  test("a damaged, foreign or oversized file changes nothing", async ({ app, page }) => {
    await app.open({ at: "/profile" });
    await chooseBackup(page, "a.json", "{");
    await expect(page.getByText("Soubor není platný JSON.")).toBeVisible();
    await chooseBackup(page, "a.json", '{"lists":[]}');
    await expect(page.getByText("Soubor není záloha z této aplikace.")).toBeVisible();
    await chooseBackup(
      page,
      "a.json",
      JSON.stringify({ lists: [], stores: [], more: "x".repeat(6_000_000) }),
    );
    await button(page, "OK").click();
    await expect(page.getByText("Zálohu se nepodařilo načíst")).toBeVisible();
    await page.reload();
    expect((await app.stored()).lists).toHaveLength(household.lists.length);
  });

  test("the native app shares the file, and its reset removes every account's data", async ({
    app,
    page,
  }) => {
    const shared: unknown[] = [];
    let isStoreBroken = false;
    const phone = await androidPhone(page, {
      Filesystem: { writeFile: ({ path }) => ({ uri: `file:///cache/${path}` }) },
      Share: { share: ({ files }) => void shared.push(files) },
      Preferences: { set: () => (isStoreBroken ? Promise.reject(new Error("full")) : undefined) },
    });
    app.allowErrors(/full/);
    await app.open({ at: "/profile" });
    await runRow(page, "Exportovat data");
    await expect(page.getByText("Data exportována 📦")).toBeVisible();
    expect(shared).toEqual([[expect.stringContaining("file:///cache/kvelo-export-")]]);

    isStoreBroken = true;
    await runRow(page, "Vymazat vše");
    await button(page, "OK").click();
    await expect(page.getByText("Smazání selhalo")).toBeVisible();
    expect((await app.stored()).history).toHaveLength(household.history.length);

    isStoreBroken = false;
    const copy = "kvelo_v1__u3";
    phone.stored.set(copy, "{}");
    await page.evaluate((key) => localStorage.setItem(key, "{}"), copy);
    await runRow(page, "Vymazat vše");
    await expect(page.getByText("i data dalších účtů")).toBeVisible();
    await confirmAndReload(page);
    expect([...phone.stored.keys()]).not.toContain(copy);
    expect(await page.evaluate((key) => localStorage.getItem(key), copy)).toBeNull();
  });

  test("a reset in a preview leaves the device's own data alone", async ({ app, page, server }) => {
    await app.open({ at: "/profile" });
    await page.goto(`${server.url}/nahled`);
    await button(page, "Profil").click();
    const listCounter = page.getByRole("listitem").filter({ hasText: "Seznamů" });
    await expect(listCounter).not.toHaveText("0 Seznamů");
    await runRow(page, "Vymazat vše");
    await button(page, "OK").click();
    await expect(listCounter).toHaveText("0 Seznamů");
    expect((await app.stored()).lists).toHaveLength(household.lists.length);
  });
});

test("the security hand-off reports a refusal, then leads to the identity server and back", async ({
  app,
  page,
  server,
}) => {
  await app.open({ at: "/profile", state: { theme: "dark" } });
  server.fault("/api/two-factor/establish-session", { reply: "not JSON", times: 1 });
  await runRow(page, "Dvoufázové ověření");
  await expect(page.getByText("Nepodařilo se připravit dvoufázové ověření")).toBeVisible();

  await runRow(page, "Dvoufázové ověření");
  await expect(page.getByText("Účet jana@example.cz.")).toBeVisible();
  await expect(page).toHaveURL(/\/account\/two-factor-setup\?.*zv_theme=dark/);
  const foreign = await page.request.get(
    `${server.url}/account/biometrics?ReturnUrl=https://a.example`,
  );
  expect(foreign.status()).toBe(400);
  await page.getByRole("link", { name: "Zpět do aplikace" }).click();
  await expect(page.getByRole("heading", { name: "Profil", exact: true })).toBeVisible();
});

test("deleting the account signs out and leaves no copy on the device", async ({
  app,
  page,
  server,
}) => {
  app.allowErrors(/status of 40[01]/);
  await app.open({ layout: "desktop-v2", at: "/settings" });
  await page.getByTestId("settings-nav-profil").click();
  await expect(page).toHaveTitle("Profil — Zelvio");
  await page.getByTestId("delete-account-btn").click();
  const reloaded = page.waitForEvent("load");
  // The user may close the page instead of waiting for the next one.
  await page.evaluate(() => {
    const noteStored = () => sessionStorage.setItem("left", JSON.stringify({ ...localStorage }));
    addEventListener("pagehide", noteStored);
  });
  await page.getByTestId("settings-confirm-confirm").click();
  await expect(page.getByText("Účet smazán. Odhlašuji…")).toBeVisible();
  expect(accounts(server.db).find("userId", "u1")).toBeUndefined();
  await reloaded;
  const stored = await page.evaluate(() => [sessionStorage.left, { ...localStorage }]);
  expect(stored).toEqual([expect.any(String), expect.anything()]);
  expect(JSON.stringify(stored)).not.toContain("jana@example.cz");
});

test("editing keeps a typed user name over a late reply, and saves once", async ({
  app,
  page,
  server,
}) => {
  app.allowErrors(/status of 409/);
  server.seed();
  server.call("account/UpdateMyUserName", { userName: "obsazeno" }, "u3");
  const release = server.fault("GetMyUserName", { hold: true });
  await app.open({ at: "/profile/edit" });
  const userName = page.getByRole("textbox", { name: "Uživatelské jméno" });
  await userName.fill("Obsazeno");
  const loaded = page.waitForResponse(/GetMyUserName/);
  release();
  await loaded;
  await page.getByRole("textbox", { name: "Jméno", exact: true }).fill("Jana 😀");
  await button(page, "💾 Uložit změny").click();
  await expect(page.getByText("Tohle uživatelské jméno už někdo má.")).toBeVisible();

  await userName.fill(" jana.n ");
  const answer = server.fault("UpdateMyUserName", { hold: true });
  await userName.press("Enter");
  await userName.press("Enter");
  answer();
  await expect(page.getByRole("heading", { name: "Profil", exact: true })).toBeVisible();
  expect(server.requests("UpdateMyUserName").map(({ body }) => body)).toEqual([
    { userName: "Obsazeno" },
    { userName: "jana.n" },
  ]);
  expect((await app.stored()).auth.user).toMatchObject({ name: "Jana 😀", initials: "J😀" });
});

test("an emoji and then an edited photo become the avatar", async ({ app, page, server }) => {
  await page.addInitScript(() => {
    navigator.mediaDevices.getUserMedia = async () => {
      const canvas = document.createElement("canvas");
      const stream = canvas.captureStream();
      const [track] = stream.getTracks();
      const countRunning = (step: number) => {
        document.body.dataset.cameras = String(Number(document.body.dataset.cameras ?? 0) + step);
      };
      countRunning(1);
      track!.stop = () => countRunning(-1);
      setInterval(() => canvas.getContext("2d")?.fillRect(0, 0, 100, 100), 50);
      return stream;
    };
  });
  const serverAvatar = () => accounts(server.db).find("userId", "u1")?.avatar;
  await app.open({ at: "/profile/edit" });
  await button(page, "📷 Změnit avatar").click();
  await button(page, "Avatar 🦊").click();
  await button(page, "Použít").click();
  await expect.poll(serverAvatar).toEqual({ kind: "emoji", emoji: "🦊", variant: 11 });

  await button(page, "📷 Změnit avatar").click();
  await button(page, "Vyfotit").click();
  const camera = page.getByRole("dialog", { name: "Kamera" });
  await camera.getByRole("button", { name: "Otočit kameru" }).dblclick();
  await camera.getByRole("button", { name: "Vyfotit" }).click();
  const crop = page.getByRole("application", { name: /^Výřez fotky/ });
  for (const key of ["ArrowRight", "ArrowRight", "ArrowUp"]) await crop.press(key);
  await expect(crop.getByRole("img")).toHaveCSS("transform", "matrix(1, 0, 0, 1, 16, -8)");
  await button(page, "Noir").click();
  await expect(page.locator("body")).toHaveAttribute("data-cameras", "0");
  await button(page, "✓ Použít").click();
  await expect.poll(serverAvatar).toMatchObject({ kind: "photo" });
  await expect(page.locator(".edit-profile .avatar img")).toHaveJSProperty("naturalWidth", 320);

  await button(page, "📷 Změnit avatar").click();
  await button(page, "Vyfotit").click();
  await expect(camera).toBeVisible();
  await page.goBack();
  await expect(camera).toBeHidden();
  await expect(page).toHaveURL(/\/profile\/edit$/);
});
