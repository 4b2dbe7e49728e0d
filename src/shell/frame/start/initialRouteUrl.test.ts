import { expect, it } from "vitest";
import { initialRouteUrl } from "./initialRouteUrl";

const token = "a1B2c3D4e5F6g7H8";

it.each([
  ["/", false, "/"],
  ["/#!/list/l-vikend", false, "/"],
  [`/s/${token}/`, false, `/s/${token}`],
  [`/#!/s/${token}`, false, `/s/${token}`],
  ["/", true, "/s/waitingWaiting12"],
])("starts %s (signed out: %s) at %s", (href, signedOut, url) => {
  sessionStorage.setItem("zelvio_share_token", "waitingWaiting12");
  history.replaceState(null, "", href);
  expect(initialRouteUrl(signedOut)).toBe(url);
});
