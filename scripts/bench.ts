import { resolve } from "node:path";
import { type BrowserContext, chromium } from "@playwright/test";
import react from "@vitejs/plugin-react";
import { build } from "vite";
import { bigHousehold } from "../dev/bigHousehold";
import { openApp } from "../dev/openApp";
import { startServer } from "../local-server/server";
import viteConfig from "../vite.config.ts";
import { findBrowser } from "./browser";
import { freshBuild } from "./build";
import { openOnSlowPhone, slowdown, startToContent, tapToFrame } from "./slowPhone";

const runs = 9;

/** The same kit with one empty page: no app built with it can be quicker. */
async function buildFloor(): Promise<string> {
  const outDir = resolve(".bench/floor");
  await build({
    configFile: false,
    root: "dev/floor",
    plugins: [react()],
    resolve: viteConfig({ command: "build", mode: "production" }).resolve,
    html: { cspNonce: "ZELVIO_CSP_NONCE" },
    build: { outDir, emptyOutDir: true, target: "es2022" },
    logLevel: "error",
  });
  return outDir;
}

/** The scripts that came before the first content, and their compressed sizes in kB. */
async function scriptsBeforeContent(
  context: BrowserContext,
  url: string,
): Promise<[string, number][]> {
  const page = await openOnSlowPhone(context, url);
  const scripts = await page.evaluate(() => {
    const shownAt = performance.getEntriesByName("content")[0]?.startTime ?? 0;
    return performance
      .getEntriesByType("resource")
      .filter((entry): entry is PerformanceResourceTiming => entry.name.endsWith(".js"))
      .filter((entry) => entry.responseEnd < shownAt)
      .map((entry): [string, number] => [
        entry.name.slice(entry.name.lastIndexOf("/") + 1),
        entry.encodedBodySize / 1000,
      ]);
  });
  await page.close();
  return scripts.sort(([, one], [, other]) => other - one);
}

/** Takes both in turn, so that a busy moment of the machine meets both. */
async function compare(
  name: string,
  aim: string,
  app: () => Promise<number>,
  floor: () => Promise<number>,
): Promise<void> {
  const times: { app: number[]; floor: number[] } = { app: [], floor: [] };
  for (let run = 0; run < runs; run++) {
    times.app.push(await app());
    times.floor.push(await floor());
  }
  console.log(`\n${name} (aim: ${aim})`);
  const [appTime, floorTime] = Object.entries(times).map(([subject, unsorted]) => {
    const sorted = unsorted.toSorted((one, other) => one - other);
    const [quickest = Number.NaN, median = Number.NaN] = [sorted[0], sorted[runs >> 1]];
    console.log(`  ${subject} ${median.toFixed(0)} ms (quickest ${quickest.toFixed(0)} ms)`);
    return median;
  });
  console.log(`  ${(Number(appTime) / Number(floorTime)).toFixed(2)} times the floor`);
}

const app = await startServer(await freshBuild());
const floor = await startServer(await buildFloor());
const browser = await chromium.launch({ executablePath: findBrowser() });
const context = await browser.newContext({ serviceWorkers: "block" });

// What is stored and cached here stays for all that follows.
const firstVisit = await context.newPage();
await openApp(firstVisit, app.url, { state: bigHousehold() });
await openApp(firstVisit, floor.url, { state: null });
await firstVisit.close();

console.log(`Medians of ${runs} runs, processor slowed down ${slowdown} times`);
await compare(
  "Start to the first drawn content, with a stored tree of 3 MB",
  "1.5 times the floor",
  () => startToContent(context, app.url),
  () => startToContent(context, floor.url),
);

const categories = await openOnSlowPhone(context, app.url, "/categories");
const emptyPage = await openOnSlowPhone(context, floor.url);
await compare(
  "One change in that tree, from the tap to the painted frame",
  "50 ms",
  () => tapToFrame(categories.getByRole("button", { name: /ikonu$/ }).first()),
  () => tapToFrame(emptyPage.getByRole("button")),
);

console.log("\nJavaScript before the first page shows, compressed (aim: 230 kB)");
for (const [name, { url }] of Object.entries({ app, floor })) {
  const scripts = await scriptsBeforeContent(context, url);
  const total = scripts.reduce((sum, [, size]) => sum + size, 0);
  console.log(`  ${name} ${total.toFixed(0)} kB`);
  for (const [file, size] of scripts) console.log(`    ${size.toFixed(1).padStart(6)}  ${file}`);
}

await browser.close();
app.server.close();
floor.server.close();
