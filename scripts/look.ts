import { writeFile } from "node:fs/promises";
import { resolve } from "node:path";
import { pathToFileURL } from "node:url";
import { parseArgs } from "node:util";
import { type Browser, chromium, type Page } from "@playwright/test";
import { emptyHousehold, household } from "../dev/household";
import { type LayoutName, layoutSizes, openApp } from "../dev/openApp";
import { startTestServer, type TestServer } from "../local-server/testServer";
import type { Density, ThemeName } from "../src/state/types";
import { installBrowser } from "./browser";
import { freshBuild } from "./build";

const usage = `npm run look -- ROUTE… [options]

Takes screenshots of pages and sheets: npm run look -- / /list/l-vikend /list/l-vikend/menu

  --layout mobile      or desktop, desktop-v2; each choice may be given several times
  --theme glass        or light, dark
  --density normal     or compact, large
  --state empty        a household that has nothing yet
  --width 360          in place of the layout's usual width
  --text 200           size of the text in per cent
  --pages 6            browser pages that take screenshots at once; 2 by default
  --gallery            the shared components by themselves; with --piece Toggle only one`;

const { values: options, positionals: routes } = parseArgs({
  allowPositionals: true,
  options: {
    layout: { type: "string", multiple: true },
    theme: { type: "string", multiple: true },
    density: { type: "string", multiple: true },
    state: { type: "string", default: "full" },
    width: { type: "string" },
    text: { type: "string" },
    gallery: { type: "boolean", default: false },
    piece: { type: "string" },
    pages: { type: "string", default: "2" },
  },
});

interface Look {
  layout: LayoutName;
  theme: ThemeName;
  density: Density;
}

/** Every theme once, and every density in the first theme: the two are independent. */
function looks(): Look[] {
  const chosen = <T extends string>(all: readonly T[], names: string[] | undefined): T[] =>
    all.filter((name) => !names || names.includes(name));
  const layouts = chosen(["mobile", "desktop", "desktop-v2"] as const, options.layout);
  const densities = chosen(["normal", "compact", "large"] as const, options.density);

  return layouts.flatMap((layout) => {
    const themes: ThemeName[] =
      layout === "desktop-v2"
        ? ["light"]
        : chosen(["glass", "light", "dark"] as const, options.theme);
    return themes.flatMap((theme, position) =>
      densities
        .slice(0, position === 0 || options.density ? undefined : 1)
        .map((density) => ({ layout, theme, density })),
    );
  });
}

/** One page serves many screenshots: reloading the app is three times quicker than a new page. */
async function openPage(browser: Browser): Promise<Page> {
  const context = await browser.newContext({
    locale: "cs-CZ",
    timezoneId: "Europe/Prague",
    serviceWorkers: "block",
    reducedMotion: "reduce",
  });
  const page = await context.newPage();
  if (options.text) {
    const session = await context.newCDPSession(page);
    const standard = (16 * Number(options.text)) / 100;
    await session.send("Page.setFontSizes", { fontSizes: { standard } });
  }
  return page;
}

async function capture(page: Page, server: TestServer, at: string, look: Look): Promise<void> {
  const { layout, theme, density } = look;
  const state = options.state === "empty" ? emptyHousehold : household;
  const prefs = { ...state.prefs, itemDensity: density, listDensity: density };
  const width = options.width ? Number(options.width) : undefined;
  await openApp(page, server, { layout, at, state: { ...state, theme, prefs }, width });
  await settled(page);
  await page.screenshot({ path: screenshotFile(at, look), animations: "disabled" });

  await page.evaluate(() => {
    localStorage.clear();
    sessionStorage.clear();
    // The app must not write its state back while the page goes away.
    Storage.prototype.setItem = () => {};
  });
  await page.goto("about:blank");
}

async function settled(page: Page): Promise<void> {
  await page
    .waitForFunction(
      () =>
        !document.querySelector("#boot-loader, .splash, .app-sidebar:empty") &&
        document.querySelector(".page")?.textContent,
      undefined,
      { timeout: 10_000 },
    )
    .catch(() => console.error(`Nothing to see at ${page.url()}`));
  // Pages that fetch show a placeholder first; with a stream open, the network never goes idle.
  await page.waitForLoadState("networkidle", { timeout: 3000 }).catch(() => {});
  await page.evaluate(async () => {
    await new Promise<void>((resolve) => {
      let timer = setTimeout(resolve, 200);
      new MutationObserver(() => {
        clearTimeout(timer);
        timer = setTimeout(resolve, 200);
      }).observe(document, { subtree: true, childList: true, attributes: true });
    });
    await document.fonts.ready;
  });
}

/** A contact sheet of one route's screenshots, with a row for each layout. */
async function makeContactSheet(browser: Browser, name: string, shots: Look[]): Promise<void> {
  const rows = Object.keys(layoutSizes).map((layout) => {
    const figures = shots
      .filter((look) => look.layout === layout)
      .map((look) => {
        const caption = `${look.layout} · ${look.theme} · ${look.density}`;
        return `<figure><img src="${name}/${fileName(look)}"><figcaption>${caption}</figcaption></figure>`;
      });
    return `<div>${figures.join("")}</div>`;
  });
  const html = `<!doctype html><meta charset="utf-8"><title>${name}</title><style>
    body { margin: 0; padding: 16px; width: fit-content; background: #777; color: #fff; font: 14px sans-serif }
    div { display: flex; gap: 12px }
    figure { margin: 0 0 12px; min-width: 0 }
    img { display: block; max-width: min(100%, 640px) }
    figcaption { padding: 4px 0 }
  </style>${rows.join("")}`;
  await writeFile(`.look/${name}.html`, html);
  const page = await browser.newPage({ viewport: { width: 1960, height: 400 } });
  await page.goto(pathToFileURL(resolve(`.look/${name}.html`)).href);
  await page.locator("body").screenshot({ path: `.look/${name}.png` });
  await page.close();
}

const fileName = (look: Look) => `${look.layout}-${look.theme}-${look.density}.png`;

const screenshotFile = (route: string, look: Look) =>
  `.look/${folderName(route)}/${fileName(look)}`;

/** "/list/l-vikend" taken at 360 px becomes "list-l-vikend-360". */
function folderName(route: string): string {
  const { state, width, text } = options;
  const page = route.replace(/[^\w]+/g, "-").replace(/^-|-$/g, "") || "home";
  return [page, state !== "full" && state, width, text && `text${text}`].filter(Boolean).join("-");
}

/** The gallery is not in the build; only the dev server has it. */
async function captureGallery(): Promise<void> {
  const { createServer } = await import("vite");
  const server = await createServer({ server: { port: 0 }, logLevel: "warn" });
  await server.listen();
  const browser = await chromium.launch({ executablePath: await installBrowser() });
  const page = await openPage(browser);
  page.on("pageerror", (error) => console.error(error.stack));
  for (const layout of options.layout ?? Object.keys(layoutSizes)) {
    await page.setViewportSize({ width: 1950, height: 900 });
    const wanted = new URLSearchParams({ layout });
    for (const theme of options.theme ?? []) wanted.append("theme", theme);
    for (const density of options.density ?? []) wanted.append("density", density);
    if (options.piece) wanted.append("piece", options.piece);
    await page.goto(`${server.resolvedUrls?.local[0]}dev/gallery.html?${wanted}`);
    await page.locator(".gallery h2").first().waitFor();
    await page.evaluate(() => document.fonts.ready);
    // A `fullPage` screenshot would reset the font size.
    const height = await page.evaluate(() => document.documentElement.scrollHeight);
    await page.setViewportSize({ width: 1950, height });
    const path = `.look/gallery-${layout}.png`;
    await page.screenshot({ path, animations: "disabled" });
    console.log(path);
  }
  await browser.close();
  await server.close();
}

async function main(): Promise<void> {
  if (options.gallery) return captureGallery();
  const shots = looks();
  if (routes.length === 0 || shots.length === 0) {
    console.log(usage);
    return;
  }
  const server = await startTestServer(await freshBuild());
  const browser = await chromium.launch({ executablePath: await installBrowser() });
  const waiting = routes.flatMap((route) => shots.map((look) => ({ route, look })));
  const problems = new Set<string>();

  const captureQueued = async () => {
    const page = await openPage(browser);
    let current = "";
    const report = (text: string) => problems.add(`${current}: ${text}`);
    page.on("console", (message) => message.type() === "error" && report(message.text()));
    page.on("pageerror", (error) => report(error.stack ?? error.message));
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      current = `${next.route} (${next.look.layout})`;
      await capture(page, server, next.route, next.look);
    }
  };
  await Promise.all(Array.from({ length: Number(options.pages) }, captureQueued));
  for (const route of routes) {
    const name = folderName(route);
    await makeContactSheet(browser, name, shots);
    console.log(
      `${route}\n  .look/${name}.png\n  .look/${name}/{${shots.map((look) => fileName(look).replace(".png", "")).join(",")}}.png`,
    );
  }
  await browser.close();
  await server.close();
  if (problems.size > 0) {
    console.error(`\nErrors in the console:\n${[...problems].join("\n")}`);
    process.exitCode = 1;
  }
}

await main();
