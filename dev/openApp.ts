import type { Page } from "@playwright/test";
import type { TestServer } from "../local-server/testServer";
import type { AppState, AuthUser } from "../src/state/types";
import { fillStorage } from "./fillStorage";
import { emptyHousehold, household, people } from "./household";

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
  /** Signed in as this person on a device without records; `state` then only fills the server. */
  as?: keyof typeof people;
  /** In place of the layout's usual width. */
  width?: number;
  /** False starts with the first-run data notice. */
  noticeSeen?: boolean;
}

/** Opens the served build on a device that holds a household, which the server knows too. */
export async function openApp(
  page: Page,
  server: TestServer,
  options: OpenOptions = {},
): Promise<void> {
  const { state = {}, as } = options;
  const given = state && { ...household, ...state };
  server.seed(given?.auth.mode === "logged" ? given : household);
  const tree = as ? newDeviceOf(people[as]) : given;
  const owner = tree?.auth.mode === "logged" ? tree.auth.user?.sub : undefined;
  const session = owner ? await server.sessionOf(owner) : undefined;
  const store = await page.addInitScript(fillStorage, {
    tree: tree && JSON.stringify(tree),
    owner,
    session,
  });
  await visit(page, server.url, options);
  await store.dispose();
}

/** Has nothing of its own, so it shows exactly what the start-up merge brings. */
function newDeviceOf(user: AuthUser): AppState {
  return { ...emptyHousehold, stores: [], auth: { mode: "logged", user } };
}

/** Loads the app with whatever the browser has stored. */
export async function visit(
  page: Page,
  url: string,
  { layout = "mobile", at = "/", width, noticeSeen = true }: Omit<OpenOptions, "state" | "as"> = {},
): Promise<void> {
  // From a page of the app, the browser might change only the hash and load nothing.
  if (page.url() !== "about:blank") await page.goto("about:blank");
  const size = layoutSizes[layout];
  await page.setViewportSize({ ...size, width: width ?? size.width });
  if (noticeSeen) await skipDataNotice(page);
  const query = layout === "desktop" ? "?v2=0" : "";
  const hash = at === "/" ? "" : `#!${at}`;
  await page.goto(`${url}/${query}${hash}`);
}

/** Marks the first-run data notice as seen, for every later load of the page. */
export async function skipDataNotice(page: Page): Promise<void> {
  await page.addInitScript(() => {
    if (location.protocol.startsWith("http")) localStorage.setItem("zelvio_gdpr_consent", '"seen"');
  });
}
