import { beforeEach, expect, it, vi } from "vitest";
import { keepLinks, keepPageLink, pendingValue, restorePendingLinks } from "./pendingLinks";

const token = "a1B2c3D4e5F6g7H8";

beforeEach(() => {
  sessionStorage.clear();
  history.replaceState(null, "", "/");
});

it("keeps every link of a URL that opened the app", () => {
  const events: string[] = [];
  for (const name of ["zelvio-share-token", "zelvio-family-invite", "zelvio-map-share-token"]) {
    addEventListener(name, () => events.push(name), { once: true });
  }
  keepLinks(`https://zelvio.example/s/${token}/f/ab12-cd34`);
  expect({ ...sessionStorage }).toEqual({
    zelvio_share_token: token,
    zelvio_family_invite: "AB12-CD34",
  });
  expect(events).toEqual(["zelvio-share-token", "zelvio-family-invite"]);
});

it.each([
  [`/s/${token}/`, { zelvio_share_token: token }, `/s/${token}/`],
  [`/#!/s/${token}`, { zelvio_share_token: token }, `/#!/s/${token}`],
  [`/r/${token}`, { zelvio_recipe_share_token: token }, "/"],
  [`/m/${token}`, { zelvio_map_share_token: token }, "/"],
  ["/f/ab12-cd34", { zelvio_family_invite: "AB12-CD34" }, "/"],
  [`/r/${token}/more`, {}, `/r/${token}/more`],
  ["/s/tooshort", {}, "/s/tooshort"],
])("takes %s from the page's own URL", (url, kept, left) => {
  history.replaceState(null, "", url);
  keepPageLink();
  expect({ ...sessionStorage }).toEqual(kept);
  expect(location.href.slice(location.origin.length)).toBe(left);
});

it("takes up for a day what was pending when Android ended the app", () => {
  vi.useFakeTimers();
  vi.stubGlobal("Capacitor", { isNativePlatform: () => true });
  keepLinks("https://zelvio.example/f/ab12-cd34");
  const restart = () => {
    sessionStorage.clear();
    restorePendingLinks();
    return pendingValue("family");
  };
  expect(restart()).toBe("AB12-CD34");
  vi.advanceTimersByTime(24 * 60 * 60 * 1000);
  expect(restart()).toBeNull();
  vi.useRealTimers();
});
