import { appendFile, cp, mkdtemp, rm } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { skipDataNotice } from "../dev/openApp";
import { expect, test } from "./app";

test.use({ serviceWorkers: "allow" });

test("lets a new version in only when nobody is writing", async ({ page, server }) => {
  const folder = await mkdtemp(join(tmpdir(), "kvelo-"));
  await cp("dist-rig", folder, { recursive: true });
  server.serve(folder);

  await skipDataNotice(page);
  await page.goto(`${server.url}/#!/list/a/edit`);
  const name = page.getByRole("textbox", { name: "Název" });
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
  await page.goBack();
  await expect(name).toHaveCount(0);
  await page.evaluate(() => {
    Object.defineProperty(document, "visibilityState", { value: "hidden" });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await reloaded;

  await rm(folder, { recursive: true });
});
