import { test as base, expect } from "@playwright/test";
import { type LayoutName, type OpenOptions, openApp } from "../dev/openApp";
import type { AppState } from "../src/state/types";

interface TestOptions extends OpenOptions {
  /** The shell around the small pages of tests/rig in place of the app's own. */
  rig?: boolean;
}

export interface App {
  open(options?: TestOptions): Promise<void>;
  /** Messages of the console that this test causes on purpose. */
  allowErrors(pattern: RegExp): void;
  stored(): Promise<AppState>;
  /** Gives the API server a bad day, for this page alone. */
  serverIs(mood: "fail" | "slow" | "silent"): Promise<void>;
}

/** A page of the production build. The test fails on any error in its console. */
export const test = base.extend<{ app: App }>({
  app: async ({ page }, use) => {
    const errors: string[] = [];
    const allowed: RegExp[] = [];
    page.on("console", (message) => {
      if (message.type() === "error") errors.push(message.text());
    });
    page.on("pageerror", (error) => errors.push(error.stack ?? error.message));
    await use({
      open: ({ rig, ...options } = {}) =>
        openApp(page, (rig ? process.env.ZELVIO_RIG_URL : process.env.ZELVIO_URL) ?? "", options),
      allowErrors: (pattern) => allowed.push(pattern),
      stored: () => page.evaluate(() => JSON.parse(localStorage.getItem("kvelo_v1") ?? "null")),
      serverIs: (mood) =>
        page.context().addCookies([{ name: "server", value: mood, url: process.env.ZELVIO_URL }]),
    });
    expect(errors.filter((text) => !allowed.some((pattern) => pattern.test(text)))).toEqual([]);
  },
});

export { expect, type LayoutName };
