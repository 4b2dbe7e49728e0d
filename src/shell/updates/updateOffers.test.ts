import { describe, expect, it } from "vitest";
import {
  type ApkRelease,
  currentOffer,
  isPostponed,
  parseLatestJson,
  playOffer,
  updateOffer,
} from "./updateOffers";

const manifest = {
  versionCode: 2351,
  versionName: "1.2351",
  apkUrl: "https://kvelo.example/a.apk",
};
const release: ApkRelease = { ...manifest, minSupportedVersionCode: 2350, notes: "" };

describe("the manifest", () => {
  it.each([
    ["as text", JSON.stringify(manifest), { minSupportedVersionCode: 0, notes: "" }],
    [
      "with numbers as texts",
      { ...manifest, versionCode: "2351", minSupportedVersionCode: "2300" },
      { minSupportedVersionCode: 2300 },
    ],
    [
      "with odd fields",
      { ...manifest, minSupportedVersionCode: "x", notes: 5, size: 1 },
      { minSupportedVersionCode: 0, notes: "" },
    ],
  ])("is parsed %s", (_how, given, expected) => {
    expect(parseLatestJson(given)).toMatchObject({ ...manifest, ...expected });
  });

  it.each([
    ["no version", { ...manifest, versionCode: undefined }],
    ["a version without a number", { ...manifest, versionCode: "" }],
    ["no URL", { ...manifest, apkUrl: "" }],
    ["nothing to read", null],
  ])("is rejected with %s", (_what, given) => {
    expect(() => parseLatestJson(given)).toThrow("latest.json nemá versionCode nebo apkUrl");
  });
});

it.each([
  [2349, true],
  [2350, false],
  [2351, undefined],
  [null, undefined],
])("for installed version %s, a sideload release is mandatory: %s", (code, mandatory) => {
  expect(updateOffer(release, code)?.mandatory).toBe(mandatory);
});

it.each([
  [
    { available: true, versionCode: 10, updatePriority: 3, type: "flexible" },
    9,
    { mandatory: false, type: "flexible", versionName: "1.10" },
  ],
  [
    { available: true, versionCode: 10, updatePriority: 4 },
    9,
    { mandatory: true, type: "flexible" },
  ],
  [
    { available: true, versionCode: 10, type: "immediate" },
    9,
    { mandatory: true, updatePriority: 0 },
  ],
  [{ available: true, versionCode: 10 }, null, { versionCode: 10 }],
  [{ available: false, downloaded: true, versionCode: 10 }, 10, { downloaded: true }],
  [{ available: true, versionCode: 10 }, 10, null],
  [{ available: false, versionCode: 10 }, 9, null],
  [{ available: true }, 9, null],
] as const)("the store's %j means to the installed version %s: %j", (info, code, offer) => {
  const found = playOffer(info, code);
  if (offer) expect(found).toMatchObject(offer);
  else expect(found).toBeNull();
});

it("offers only releases from the installed app's channel", () => {
  const inStore = playOffer({ available: true, versionCode: 2351 }, 2350);
  expect(currentOffer(inStore, "play", 2350)).toBe(inStore);
  expect(currentOffer(inStore, "play", 2351)).toBeNull();
  expect(currentOffer(inStore, "sideload", 2350)).toBeNull();
  expect(currentOffer(release, "sideload", 2350)).toMatchObject(release);
  expect(currentOffer(release, "play", 2350)).toBeNull();
  expect(currentOffer(release, "sideload", null)).toBeNull();
});

const hour = 3_600_000;
it.each([
  ["for a day", false, 2351, 23 * hour, true],
  ["no longer", false, 2351, 24 * hour, false],
  ["for that version only", false, 2350, hour, false],
  ["unless it is mandatory", true, 2351, hour, false],
])("postpones an offer %s", (_how, mandatory, versionCode, later, expected) => {
  expect(isPostponed({ ...release, mandatory }, { versionCode, at: 1000 }, 1000 + later)).toBe(
    expected,
  );
});
