import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Page } from "@playwright/test";
import { buildFolder } from "../scripts/build";
import { expect, test } from "./app";
import { androidPhone } from "./nativeShell";

const newVersion = {
  versionCode: 2351,
  versionName: "1.2351",
  minSupportedVersionCode: 2300,
  apkUrl: "https://kvelo.example/kvelo-2351.apk",
  notes: "Rychlejší košíky\nNové obrázky zboží",
};

const settings = {
  VITE_UPDATE_SERVER: "/updates",
  VITE_DOWNLOAD_PAGE: "https://kvelo.example/stahnout",
};

// Vite leaves a variable that isn't set as a property read in the bundle. Putting its value there
// is what a build with these settings does, and saves that second build.
test.beforeEach(async ({ page }) => {
  const unset = new RegExp(`[\\w$]+\\.(${Object.keys(settings).join("|")})\\b`, "g");
  const assets = join(buildFolder, "assets");
  const chunk = readdirSync(assets)
    .filter((file) => file.endsWith(".js"))
    .map((file) => ({ file, code: readFileSync(join(assets, file), "utf8") }))
    .find(({ code }) => code.match(unset));
  if (!chunk) throw new Error(`Build without ${Object.keys(settings).join(" and ")}.`);
  const body = chunk.code.replace(unset, (_, name: keyof typeof settings) =>
    JSON.stringify(settings[name]),
  );
  await page.route(`**/assets/${chunk.file}`, (route) =>
    route.fulfill({ body, contentType: "text/javascript" }),
  );
});

const minutes = (count: number) => count * 60_000;
const prompt = (page: Page) => page.getByRole("dialog");
const press = (page: Page, name: string) => prompt(page).getByRole("button", { name }).click();

/** The stored update log. */
const steps = (page: Page) =>
  page.evaluate((): string[] => JSON.parse(localStorage.getItem("zelvio_update_log") ?? "[]"));

test("offers, downloads and installs a new version from the update server", async ({
  app,
  page,
}) => {
  let finish = (_apk: object) => {};
  const phone = await androidPhone(page, {
    AppUpdate: {
      fetchLatest: () => ({ status: 200, data: JSON.stringify(newVersion) }),
      requestInstallPermission: () => ({ granted: true }),
      downloadApk: ({ url }) => {
        expect(url).toBe(newVersion.apkUrl);
        return new Promise<object>((resolve) => {
          finish = resolve;
        });
      },
    },
  });
  await app.open();
  await expect(prompt(page)).toHaveAccessibleName("Je tu nová verze");
  await expect(prompt(page)).toContainText("Máš 1.2350, venku je 1.2351 — stačí stáhnout.");
  await expect(prompt(page)).toContainText("Nové obrázky zboží");

  await press(page, "Aktualizovat");
  await expect(prompt(page).getByRole("button", { name: "Pracuji…" })).toBeDisabled();
  await expect(prompt(page).getByRole("button", { name: "Později" })).toBeDisabled();
  await phone.emit("AppUpdate", "downloadProgress", { percent: 42 });
  await expect(prompt(page)).toContainText("Stahuji aktualizaci… 42 %");
  finish({ bytes: 9_000_000, versionName: "1.2351", versionCode: 2351, installer: "system" });
  await expect(prompt(page)).toContainText("Spouštím instalaci…");
  await phone.emit("App", "pause");
  await expect(prompt(page)).toContainText("Potvrď instalaci v systémovém dialogu");
  await expect(prompt(page).getByRole("button", { name: "Spustit instalaci znovu" })).toBeEnabled();
});

test("snoozes a postponed version for a day", async ({ app, page }) => {
  await page.clock.install();
  let latest = newVersion;
  const phone = await androidPhone(page, {
    AppUpdate: { fetchLatest: () => ({ status: 200, data: latest }) },
  });
  await app.open();
  await expect(prompt(page)).toBeVisible();
  // The same as "Později".
  await phone.emit("App", "backButton", { canGoBack: true });
  await expect(prompt(page)).toBeHidden();
  await page.clock.fastForward(minutes(23 * 60));
  await page.reload();
  await expect.poll(() => steps(page)).toContainEqual(expect.stringContaining("snoozed=true"));
  await expect(prompt(page)).toBeHidden();

  latest = { ...newVersion, versionCode: 2352, versionName: "1.2352" };
  await phone.emit("Network", "networkStatusChange", { connected: true, connectionType: "lte" });
  await expect(prompt(page)).toContainText("1.2352");

  latest = newVersion;
  await phone.emit("Network", "networkStatusChange", { connected: true, connectionType: "wifi" });
  await expect(prompt(page)).toBeHidden();
  await page.clock.fastForward(minutes(65));
  await expect(prompt(page)).toContainText("1.2351");
});

test("tolerates a slow download, and fails when it stalls", async ({ app, page }) => {
  await page.clock.install();
  // Fast-forwarding the clock makes the plugin's replies time out.
  await page.route("**/download/latest.json*", (route) => route.fulfill({ json: newVersion }));
  const phone = await androidPhone(page, {
    AppUpdate: {
      fetchLatest: () => ({ status: 200, data: newVersion }),
      downloadApk: () => new Promise(() => {}),
    },
  });
  await app.open();
  await press(page, "Aktualizovat");
  for (const percent of [1, 2, 3]) {
    await page.clock.runFor(minutes(4));
    await phone.emit("AppUpdate", "downloadProgress", { percent });
    await expect(prompt(page)).toContainText(`Stahuji aktualizaci… ${percent} %`);
  }
  await page.clock.runFor(minutes(5));
  await expect(prompt(page)).toContainText(
    "Aktualizace se nepovedla: downloadApk timeout 300000ms",
  );
  await expect(prompt(page)).toContainText(
    "Otevři v prohlížeči https://kvelo.example/stahnout a nainstaluj APK ručně.",
  );
  await expect(prompt(page).getByRole("button", { name: "Zkusit znovu" })).toBeEnabled();
  await expect(prompt(page).getByRole("button", { name: "Později" })).toBeEnabled();
});

test("a mandatory update can't be dismissed, even offline", async ({ app, page }) => {
  let isOnline = true;
  let downloads = 0;
  const phone = await androidPhone(page, {
    AppUpdate: {
      fetchLatest: () => {
        if (!isOnline) throw new Error("offline");
        const apkUrl = "http://kvelo.example/kvelo-2351.apk";
        return {
          status: 200,
          data: { ...newVersion, apkUrl, minSupportedVersionCode: 2351 },
        };
      },
      downloadApk: () => {
        downloads += 1;
      },
    },
    CapacitorHttp: {
      get: () => {
        if (!isOnline) throw new Error("offline");
        return { status: 200, data: "" };
      },
    },
  });
  await app.open({ at: "/calendar" });
  await expect(prompt(page)).toHaveAccessibleName("Aktualizace je nutná");
  await expect(prompt(page).getByRole("button")).toHaveText(["Aktualizovat"]);

  await press(page, "Aktualizovat");
  await expect(prompt(page)).toContainText("adresa APK není zabezpečená");
  expect(downloads).toBe(0);

  isOnline = false;
  app.allowErrors(/404/);
  await page.reload();
  await expect(prompt(page)).toBeVisible();
  await phone.emit("App", "backButton", { canGoBack: true });
  for (const key of ["Escape", "Escape", "Tab", "Tab", "Enter"]) await page.keyboard.press(key);
  await expect(prompt(page)).toBeVisible();
  await expect(page).toHaveURL(/calendar/);
});

test("takes an update from Google Play, from the offer to the restart", async ({ app, page }) => {
  const called: string[] = [];
  let isRestarted = false;
  const phone = await androidPhone(page, {
    App: {
      getInfo: () => ({ build: isRestarted ? "2351" : "2350", version: "1.2350" }),
    },
    AppUpdate: {
      isPlayUpdateEnabled: () => ({ enabled: true }),
      checkPlayUpdate: () => {
        if (isRestarted) throw new Error("offline");
        return { available: true, type: "flexible", versionCode: 2351, updatePriority: 3 };
      },
      startPlayUpdate: ({ type }) => {
        called.push(`start ${type}`);
        return called.length === 1 ? { canceled: true } : { accepted: true };
      },
      completePlayUpdate: () => void called.push("complete"),
    },
  });
  await app.open();
  await expect(prompt(page)).toContainText(
    "Máš 1.2350, v Google Play je 1.2351 — aktualizace proběhne přímo tady.",
  );
  await press(page, "Aktualizovat");
  await expect.poll(() => called).toEqual(["start flexible"]);
  await press(page, "Aktualizovat");
  await phone.emit("AppUpdate", "playUpdate", { status: "DOWNLOADING", percent: 30 });
  await expect(prompt(page)).toContainText("Stahuji aktualizaci… 30 %");
  await phone.emit("AppUpdate", "playUpdate", { status: "DOWNLOADED" });
  await expect(prompt(page)).toHaveAccessibleName("Aktualizace je připravená");
  await press(page, "Restartovat");
  await expect.poll(() => called).toEqual(["start flexible", "start flexible", "complete"]);

  isRestarted = true;
  await page.reload();
  await expect
    .poll(() => steps(page))
    .toContainEqual(expect.stringContaining("check failed (play)"));
  await expect(prompt(page)).toBeHidden();
});

test("a browser only sends the boot ping", async ({ app, page }) => {
  const pings: URLSearchParams[] = [];
  page.on("request", (request) => {
    const { pathname, searchParams } = new URL(request.url());
    if (pathname === "/updates/download/diag") pings.push(searchParams);
  });
  await app.open();
  await expect.poll(() => pings.length).toBe(1);
  expect(Object.fromEntries(pings[0] ?? [])).toEqual({
    s: expect.stringMatching(/^[0-9a-z]{6}$/),
    v: "",
    k: "boot",
    c: "web",
    d: "kanál=žádný",
  });
  expect((await steps(page)).map((line) => line.slice("2026-12-26 10:00:00 ".length))).toEqual([
    "start",
    "wait: not supported on this platform",
    "boot kanál=žádný",
    "start aborted (no channel or unmounted)",
  ]);
});

for (const channel of ["sideload", "play"]) {
  test(`a manual check offers a postponed update again: ${channel}`, async ({ app, page }) => {
    let latest = 2351;
    await androidPhone(page, {
      App: { getInfo: () => ({ build: "2350", version: "1.2350-beta" }) },
      AppUpdate: {
        isEnabled: () => ({ channel }),
        checkPlayUpdate: () => ({ available: latest > 2350, versionCode: latest }),
        fetchLatest: () => ({
          data: { ...newVersion, versionCode: latest, versionName: `1.${latest}` },
        }),
      },
    });
    await app.open({ at: "/profile" });
    await press(page, "Později");
    await expect(page.getByText("Verze aplikace v1.2350-beta")).toBeVisible();
    await expect(page.getByText(/^Nainstalováno v1.2350-beta · .* v1.2351$/)).toBeVisible();
    const check = page.getByRole("button", { name: "Zkontrolovat aktualizace" });
    await check.click();
    await expect(prompt(page)).toContainText("1.2351");
    await press(page, "Později");
    await expect(page.getByText("Je k dispozici nová verze")).toBeVisible();
    latest = 2350;
    await check.click();
    await expect(page.getByText("Máš nejnovější verzi")).toBeVisible();
  });
}
