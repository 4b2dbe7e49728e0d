import { afterEach, expect, it, vi } from "vitest";
import { share } from "./useShare";

afterEach(() => vi.unstubAllGlobals());

const works = async () => {};
const fails = (name: string) => () => Promise.reject(new DOMException("", name));

it.each([
  ["shared", { share: works }, "/r/1"],
  ["cancelled", { share: fails("AbortError") }, "/r/1"],
  ["failed", { share: fails("NotAllowedError") }, "/r/1"],
  ["copied", { clipboard: { writeText: works } }, "/r/1"],
  ["failed", { clipboard: { writeText: fails("NotAllowedError") } }, "/r/1"],
  ["failed", { clipboard: { writeText: works } }, ""],
  ["failed", {}, "/r/1"],
])("reports %s (%#)", async (outcome, browser, url) => {
  vi.stubGlobal("navigator", browser);
  expect(await share({ title: "", text: "", url })).toBe(outcome);
});
