import { appendFile, cp, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { startTestServer } from "../local-server/testServer";
import { buildFolder } from "../scripts/build";
import { test as base, expect } from "./app";

/** Serves a copy of the build, so that the test can deploy over it. */
const test = base.extend<{ folder: string }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from the pattern
  folder: async ({}, use) => {
    const folder = await mkdtemp(join(tmpdir(), "kvelo-"));
    await cp(buildFolder, folder, { recursive: true });
    await use(folder);
    await rm(folder, { recursive: true });
  },
  server: async ({ folder }, use) => {
    const server = await startTestServer(folder);
    await use(server);
    await server.close();
  },
});

test.use({ serviceWorkers: "allow" });

test("activates a new version only when no form is open", async ({ app, page, folder }) => {
  // The worker first caches the whole build.
  test.slow();
  await app.open({ at: "/list/l-gril/edit" });
  const name = page.getByPlaceholder("Název seznamu");
  await name.fill("Víkend");
  await page.evaluate(() => navigator.serviceWorker.ready);
  await appendFile(join(folder, "sw.js"), "// deployed again");
  const waiting = page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready;
    await registration.update();
    const newer = registration.installing ?? registration.waiting;
    return new Promise((resolve) => {
      if (newer?.state === "installed") resolve(newer.state);
      newer?.addEventListener("statechange", () => resolve(newer.state));
    });
  });
  expect(await waiting).toBe("installed");
  await expect(name).toHaveValue("Víkend");

  const reloaded = page.waitForEvent("load");
  await page.getByRole("button", { name: "Uložit" }).first().click();
  await expect(name).toHaveCount(0);
  await page.evaluate(() => {
    Object.defineProperty(document, "visibilityState", { value: "hidden" });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await reloaded;
});
