import { type BrowserContext, test as base, expect, type Page } from "@playwright/test";
import { type LayoutName, type OpenOptions, openApp } from "../dev/openApp";
import { startTestServer, type TestServer } from "../local-server/testServer";
import { buildFolder } from "../scripts/build";
import type { AppState } from "../src/state/types";

export interface App {
  open(options?: OpenOptions): Promise<void>;
  /** Opens the app in a browser context of its own, against the same server. */
  openOtherDevice(options?: OpenOptions): Promise<Page>;
  /** Console errors that this test causes on purpose. */
  allowErrors(pattern: RegExp): void;
  /** The state in localStorage, of the test's own page by default. */
  stored(device?: Page): Promise<AppState>;
}

/** Without a GPU, the busy edge adds a fifth to the CPU time of a start. It is only decoration. */
function hideBusyEdge(context: BrowserContext) {
  return context.addInitScript(() => {
    const sheet = new CSSStyleSheet();
    sheet.replaceSync(".busy-edge { display: none }");
    document.adoptedStyleSheets = [sheet];
  });
}

/** A page of the production build with a server of its own. Fails on any error in a console. */
export const test = base.extend<{ app: App; server: TestServer }>({
  // biome-ignore lint/correctness/noEmptyPattern: Playwright reads a fixture's needs from the pattern
  server: async ({}, use) => {
    const server = await startTestServer(buildFolder);
    await use(server);
    await server.close();
  },

  // `server` comes first, so that it outlives the page.
  app: async ({ server, page, browser }, use) => {
    const errors: string[] = [];
    const allowed: RegExp[] = [];
    const otherDevices: BrowserContext[] = [];
    function watchConsole(device: Page): void {
      device.on("console", (message) => {
        if (message.type() === "error") errors.push(message.text());
      });
      device.on("pageerror", (error) => errors.push(error.stack ?? error.message));
    }
    watchConsole(page);
    await hideBusyEdge(page.context());
    await use({
      open: (options) => openApp(page, server, options),
      async openOtherDevice(options) {
        const context = await browser.newContext();
        otherDevices.push(context);
        await hideBusyEdge(context);
        const device = await context.newPage();
        watchConsole(device);
        await openApp(device, server, options);
        return device;
      },
      allowErrors: (pattern) => allowed.push(pattern),
      stored: (device = page) =>
        device.evaluate(() => JSON.parse(localStorage.getItem("kvelo_v1") ?? "null")),
    });
    const unexpected = errors.filter((text) => !allowed.some((pattern) => pattern.test(text)));
    await Promise.all(otherDevices.map((context) => context.close()));
    expect(unexpected).toEqual([]);
  },
});

export { expect, type LayoutName };
