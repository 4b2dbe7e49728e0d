import { test as base, expect, type Page } from "@playwright/test";
import { household } from "../dev/household";
import type { AppState } from "../src/state/types";

export type LayoutName = "mobile" | "desktop" | "desktop-v2";

const sizes: Record<LayoutName, { width: number; height: number }> = {
  mobile: { width: 390, height: 844 },
  desktop: { width: 1024, height: 768 },
  "desktop-v2": { width: 1440, height: 900 },
};

interface OpenOptions {
  layout?: LayoutName;
  /** A route of the app, for example "/list/l-vikend". */
  at?: string;
  /** What is stored before the start; null for a first start. */
  state?: Partial<AppState> | null;
  /** The shell around the small pages of tests/rig in place of the app's own. */
  rig?: boolean;
}

export interface App {
  open(options?: OpenOptions): Promise<void>;
  /** Messages of the console that this test causes on purpose. */
  allowErrors(pattern: RegExp): void;
  stored(): Promise<AppState>;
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
      open: (options) => openApp(page, options),
      allowErrors: (pattern) => allowed.push(pattern),
      stored: () => page.evaluate(() => JSON.parse(localStorage.getItem("kvelo_v1") ?? "null")),
    });
    expect(errors.filter((text) => !allowed.some((pattern) => pattern.test(text)))).toEqual([]);
  },
});

async function openApp(
  page: Page,
  { layout = "mobile", at = "/", state = {}, rig = false }: OpenOptions = {},
) {
  await page.setViewportSize(sizes[layout]);
  const text = state && JSON.stringify({ ...household, ...state });
  await page.addInitScript((stored) => {
    if (localStorage.getItem("kvelo_v1") === null && stored) {
      localStorage.setItem("kvelo_v1", stored);
    }
  }, text);
  const query = layout === "desktop" ? "?v2=0" : "";
  const hash = at === "/" ? "" : `#!${at}`;
  const url = rig ? process.env.ZELVIO_RIG_URL : process.env.ZELVIO_URL;
  await page.goto(`${url}/${query}${hash}`);
}

export { expect };
