/*
 * Tests how the release manifest is fetched from three sources in turn: the native plugin, the
 * native HTTP client and `fetch`. By default each source fails in its own way, and a test repairs
 * the ones it needs. The log calls show which source has delivered the manifest.
 */
import { beforeEach, expect, it, vi } from "vitest";
import { callAppUpdate } from "../../native/appUpdate";
import { nativeHttpGet } from "../../native/nativeHttp";
import { fetchLatestRelease } from "./latestRelease";
import { logUpdateStep } from "./updateLog";

vi.mock("../../state/buildConfig", () => ({
  buildConfig: { UPDATE_SERVER: "https://kvelo.example" },
}));
vi.mock("../../native/nativeHttp", () => ({ nativeHttpGet: vi.fn() }));
vi.mock("../../native/appUpdate", () => ({
  appUpdateCan: () => true,
  callAppUpdate: vi.fn(),
  timeoutText: (operation: string) => `${operation} timeout`,
}));
// Keeps the other exports of the module real and replaces only the two logging functions, so that
// their calls can be checked.
vi.mock("./updateLog", async (original) => ({
  ...(await original<object>()),
  updateLog: vi.fn(),
  logUpdateStep: vi.fn(),
}));

const manifest = {
  versionCode: 2351,
  versionName: "1.2351",
  apkUrl: "https://kvelo.example/a.apk",
};

// Sets all three failures again before each test: an error status, a rejected request, and a
// manifest without `versionCode` and `apkUrl`.
beforeEach(() => {
  vi.mocked(callAppUpdate).mockResolvedValue({ status: 503 });
  vi.mocked(nativeHttpGet).mockRejectedValue(new Error("bez sítě"));
  vi.stubGlobal("fetch", async () => new Response(JSON.stringify({ versionName: "1.2351" })));
});

it("falls back to the next manifest source, and reports the change once", async () => {
  vi.stubGlobal("fetch", async (url: string) => {
    expect(url).toMatch(/^https:\/\/kvelo\.example\/download\/latest\.json\?t=\d+$/);
    // A new Response for each call, because a body can be read only once.
    return new Response(JSON.stringify(manifest));
  });
  expect(await fetchLatestRelease()).toMatchObject(manifest);
  // The same source and version as before, so this call adds no log entry.
  await fetchLatestRelease();
  // The second source now works and is used ahead of `fetch`; the changed channel is logged
  // although the version is the same.
  vi.mocked(nativeHttpGet).mockResolvedValue({ status: 200, data: manifest });
  await fetchLatestRelease();
  expect(vi.mocked(logUpdateStep).mock.calls).toEqual([
    ["check", "kanál fetch, server 1.2351"],
    ["check", "kanál CapacitorHttp, server 1.2351"],
  ]);
});

it("reports every error when all sources fail", async () => {
  // The messages are joined in the order in which the sources were tried.
  await expect(fetchLatestRelease()).rejects.toThrow(
    "latest.json 503 | bez sítě | latest.json nemá versionCode nebo apkUrl",
  );
});
