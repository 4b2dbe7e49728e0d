import { expect, it } from "vitest";
import { expiresInText } from "./familyTexts";

it.each([
  [-30, "vyprší za 1 den"],
  [20, "vyprší za 1 den"],
  [60, "vyprší za 3 dny"],
  [167, "vyprší za 7 dní"],
])("words an expiry in %i hours", (hours, text) => {
  const expiresAt = new Date(hours * 3_600_000).toISOString();
  expect(expiresInText({ id: 1, email: null, code: "", url: "", expiresAt }, 0)).toBe(text);
});
