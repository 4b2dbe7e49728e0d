import type { Page } from "@playwright/test";
import type { AppState } from "../src/state/types";
import { household, session } from "./household";

export const layoutSizes = {
  mobile: { width: 390, height: 844 },
  desktop: { width: 1024, height: 768 },
  "desktop-v2": { width: 1440, height: 900 },
};

export type LayoutName = keyof typeof layoutSizes;

export interface OpenOptions {
  layout?: LayoutName;
  /** A route of the app, for example "/list/l-vikend". */
  at?: string;
  /** What is stored before the start, over the household's records; null for a first start. */
  state?: Partial<AppState> | null;
  /** In place of the layout's usual width. */
  width?: number;
  /** False starts with the first-run data notice. */
  noticeSeen?: boolean;
}

/** Opens the served build as somebody whose device already holds a household. */
export async function openApp(
  page: Page,
  url: string,
  { layout = "mobile", at = "/", state = {}, width, noticeSeen = true }: OpenOptions = {},
): Promise<void> {
  // From a page of the app, the browser might change only the hash and load nothing.
  if (page.url() !== "about:blank") await page.goto("about:blank");
  const size = layoutSizes[layout];
  await page.setViewportSize({ ...size, width: width ?? size.width });
  const tree = state && { ...household, ...state };
  const texts = {
    tree: tree && JSON.stringify(tree),
    session: tree?.auth.mode === "logged" && JSON.stringify(session),
  };
  const store = await page.addInitScript(({ tree, session }) => {
    if (localStorage.getItem("kvelo_v1") !== null || !tree) return;
    localStorage.setItem("kvelo_v1", tree);
    if (!session) return;
    // The phone's app keeps its session in the one, a browser in the other.
    for (const storage of [localStorage, sessionStorage]) storage.setItem("oidc.default", session);
  }, texts);
  if (noticeSeen) await skipDataNotice(page);
  const query = layout === "desktop" ? "?v2=0" : "";
  const hash = at === "/" ? "" : `#!${at}`;
  await page.goto(`${url}/${query}${hash}`);
  await store.dispose();
}

/** Marks the first-run data notice as seen, for every later load of the page. */
export async function skipDataNotice(page: Page): Promise<void> {
  await page.addInitScript(() => {
    if (location.protocol.startsWith("http")) localStorage.setItem("zelvio_gdpr_consent", '"seen"');
  });
}
