import { appUpdateCan, callAppUpdate, timeoutText } from "../../native/appUpdate";
import { nativeHttpGet } from "../../native/nativeHttp";
import { buildConfig } from "../../state/buildConfig";
import { withDeadline } from "../../utils/deadline";
import { errorText, logUpdateStep, updateLog } from "./updateLog";
import { type ApkRelease, parseLatestJson } from "./updateOffers";

const timeoutMs = 8000;

/**
 * Transports for fetching the manifest, in order. An older APK or a restrictive network may lack
 * some.
 */
const sources: Record<string, (url: string) => Promise<unknown>> = {
  async plugin(url) {
    if (!appUpdateCan("fetchLatest")) throw new Error("AppUpdate.fetchLatest není k dispozici");
    const { status = 200, data } = await callAppUpdate("fetchLatest", { url });
    expectFound(status);
    return data;
  },
  async CapacitorHttp(url) {
    const { status, data } = await nativeHttpGet(url, timeoutMs, "json");
    expectFound(status);
    return data;
  },
  async fetch(url) {
    const response = await fetch(url, {
      headers: { Accept: "application/json" },
      cache: "no-store",
      signal: AbortSignal.timeout(timeoutMs),
    });
    expectFound(response.ok ? 200 : response.status);
    return response.json();
  },
};

function expectFound(status: number): void {
  if (status !== 200) throw new Error(`latest.json ${status}`);
}

/** The source that last succeeded. */
let lastSource: string | undefined;

/** The newest version on the update server. */
export async function fetchLatestRelease(): Promise<ApkRelease> {
  const failures: string[] = [];
  // Without a configured server there are no sources to try.
  for (const [source, read] of Object.entries(buildConfig.UPDATE_SERVER ? sources : {})) {
    try {
      const url = `${buildConfig.UPDATE_SERVER}/download/latest.json?t=${Date.now()}`;
      const label = timeoutText(source, timeoutMs);
      const release = parseLatestJson(await withDeadline(read(url), timeoutMs, label));
      updateLog(`latest.json via ${source}:`, release.versionCode, release.versionName);
      if (source !== lastSource) {
        lastSource = source;
        logUpdateStep("check", `kanál ${source}, server ${release.versionName}`);
      }
      return release;
    } catch (error) {
      updateLog(`latest.json via ${source} failed:`, error);
      failures.push(errorText(error));
    }
  }
  lastSource = undefined;
  const reasons = failures.join(" | ");
  logUpdateStep("check-fail", reasons);
  throw new Error(reasons || "latest.json nejde stáhnout");
}
