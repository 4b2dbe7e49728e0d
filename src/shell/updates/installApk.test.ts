/*
 * Tests the APK install against a mocked native plugin: one successful run, then a table of
 * failures with their messages. The default mocks describe success, and each failure case
 * overrides at most one of them for a single call. Thus the cases do not affect one another.
 */
import { expect, it, vi } from "vitest";
import { askAppUpdate, callAppUpdate, expectAppUpdateCan } from "../../native/appUpdate";
import { waitForInstallerOpen } from "../../native/waitForInstallerOpen";
import { installApk } from "./installApk";

vi.mock("../../native/waitForInstallerOpen", () => ({
  waitForInstallerOpen: vi.fn(async () => true),
}));
vi.mock("../../native/appUpdate", () => ({
  appUpdateCan: () => true,
  expectAppUpdateCan: vi.fn(),
  askAppUpdate: vi.fn(async () => ({ granted: true })),
  callAppUpdate: vi.fn(async () => ({ bytes: 9, versionName: "1.2351", installer: "system" })),
  onAppUpdate: vi.fn(() => Promise.reject(new Error("no events"))),
  timeoutText: () => "timeout",
}));

const apk = "https://kvelo.example/a.apk";

it("installs without progress events", async () => {
  vi.spyOn(console, "info").mockImplementation(() => {});
  const report = vi.fn();
  expect(await installApk(apk, report)).toEqual({
    installed: true,
    bytes: 9,
    versionName: "1.2351",
    installer: "system",
  });
  // With no events, the only reports left are the two that the installer code makes itself, before
  // and after the download.
  expect(report.mock.calls).toEqual([
    [0, "download"],
    [100, "install"],
  ]);
});

/**
 * Each `Once` override is used up by the case that sets it, after which the successful default
 * applies again.
 */
const refusesPermission = () => vi.mocked(askAppUpdate).mockResolvedValueOnce({ granted: false });
const staysInFront = () => vi.mocked(waitForInstallerOpen).mockResolvedValueOnce(false);
const isOld = () =>
  vi.mocked(expectAppUpdateCan).mockImplementationOnce(() => {
    throw new Error("plugin neumí downloadApk (starší APK)");
  });

// The last column is the expected number of download calls. It is 0 for everything refused
// beforehand, and 1 when the download finishes but the installer does not open.
it.each([
  ["", () => {}, "Chybí adresa APK.", 0],
  ["http://kvelo.example/a.apk", () => {}, "adresa APK není zabezpečená (https)", 0],
  [apk, isOld, "plugin neumí downloadApk (starší APK)", 0],
  [apk, refusesPermission, "instalace z neznámých zdrojů není pro appku povolená", 0],
  [apk, staysInFront, "systémový instalátor se neotevřel", 1],
])("%s: fails with its reason", async (url, prepare, reason, downloads) => {
  vi.spyOn(console, "info").mockImplementation(() => {});
  // Clears the calls counted in earlier cases but keeps the mocked result.
  vi.mocked(callAppUpdate).mockClear();
  prepare();
  await expect(installApk(url, () => {})).rejects.toThrow(reason);
  expect(callAppUpdate).toHaveBeenCalledTimes(downloads);
});
