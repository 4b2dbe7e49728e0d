/*
 * Checks which addresses yield a preview token: 16 to 64 letters or digits, in the path or the
 * hash.
 */
import { expect, it, vi } from "vitest";

const token = "Abcdef0123456789";

it.each<[string, string | null]>([
  [`/p/${token}`, token],
  [`/p/${token}/`, token],
  [`/p/${token.repeat(4)}`, token.repeat(4)],
  [`/p/${token.slice(1)}`, null],
  [`/p/${token.repeat(4)}x`, null],
  [`/p/${token}/more`, null],
  [`/p/${token}_x`, null],
  [`/#!/p/${token}`, token],
  [`/#/p/${token}/`, token],
  [`/#!/p/${token}-${token}`, null],
])("%s", async (address, captured) => {
  sessionStorage.clear();
  history.replaceState(null, "", address);
  // The token is captured at import, so the address must be set first and the module loaded afresh
  // for each row.
  vi.resetModules();
  const { getPreviewToken } = await import("./previewMode");
  expect(getPreviewToken()).toBe(captured);
  expect(location.pathname + location.hash).toBe(captured ? "/" : address);
});
