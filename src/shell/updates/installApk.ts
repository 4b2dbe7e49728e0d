/*
 * Downloads an APK through the native plugin and waits until the system installer has opened. The
 * steps run in a fixed order: check the address, check the plugin, get the install permission,
 * download, then wait for the installer. Each step throws when it fails, and the exported function
 * logs the error and passes it on, so a resolved promise means that the installer came up, not
 * that the user finished the installation.
 */
import {
  appUpdateCan,
  askAppUpdate,
  callAppUpdate,
  expectAppUpdateCan,
  onAppUpdate,
  timeoutText,
} from "../../native/appUpdate";
import { waitForInstallerOpen } from "../../native/waitForInstallerOpen";
import { untilStalled } from "../../utils/deadline";
import { logUpdateStep, updateLog } from "./updateLog";

export type UpdatePhase = "download" | "install";
export type ReportProgress = (percent: number, phase?: UpdatePhase) => void;

const permissionTimeoutMs = 180_000;
const stallTimeoutMs = 300_000;
const installerWaitMs = 2500;

/** Downloads the APK and hands it to the system installer. */
export async function installApk(url: string, report: ReportProgress) {
  // This stands outside the `try`, so a missing address is thrown without a "dl-fail" entry.
  if (!url) throw new Error("Chybí adresa APK.");
  logUpdateStep("dl", url);
  try {
    // Over plain http anyone on the network could substitute another APK.
    if (!url.startsWith("https://")) throw new Error("adresa APK není zabezpečená (https)");
    return await downloadAndInstallApk(url, report);
  } catch (error) {
    logUpdateStep("dl-fail", error);
    throw error;
  }
}

async function downloadAndInstallApk(url: string, report: ReportProgress) {
  // Throws when the installed plugin is too old to download, before the user is asked for a
  // permission.
  expectAppUpdateCan("downloadApk");
  await ensureInstallPermission();
  report(0, "download");
  const { bytes, versionName, versionCode, installer } = await downloadApk(url, report);
  logUpdateStep(
    "dl-ok",
    `${bytes ?? "?"} B`,
    `APK ${versionName ?? "?"} (${versionCode ?? "?"})`,
    `instalátor ${installer ?? "?"}`,
  );
  report(100, "install");
  // The plugin can report a finished download although no installer appears, so success depends on
  // the installer opening within 2.5 seconds.
  if (!(await waitForInstallerOpen(installerWaitMs))) {
    logUpdateStep("install-silent", `instalátor ${installer ?? "?"} se neotevřel`);
    throw new Error("systémový instalátor se neotevřel");
  }
  logUpdateStep("install-ok", `APK ${versionName ?? "?"}`);
  return {
    installed: true,
    bytes: Number(bytes) || 0,
    versionName: versionName ?? null,
    installer: installer ?? null,
  };
}

async function ensureInstallPermission(): Promise<void> {
  // A plugin that cannot ask for the permission does not block the update; the download goes ahead
  // without the question.
  if (!appUpdateCan("requestInstallPermission")) return;
  const { granted } = await askAppUpdate("requestInstallPermission", permissionTimeoutMs);
  logUpdateStep("dl-perm", granted ? "instalace povolená" : "instalace zakázaná");
  if (!granted) throw new Error("instalace z neznámých zdrojů není pro appku povolená");
}

async function downloadApk(url: string, report: ReportProgress) {
  // Does nothing until the download starts, because the listener is attached first and may be
  // called before there is a timeout to restart.
  let isAlive = () => {};
  const unsubscribe = await onAppUpdate("downloadProgress", ({ percent }) => {
    // Every event counts as a sign of life, even one whose percentage is unusable and not
    // reported.
    isAlive();
    if (typeof percent === "number" && Number.isFinite(percent)) report(percent, "download");
  }).catch((error: unknown) => {
    updateLog("downloadProgress listener failed:", error);
    return () => {};
  });
  // The timeout restarts with each progress event, so a slow download can still finish.
  const download = (heartbeat: () => void) => {
    isAlive = heartbeat;
    return callAppUpdate("downloadApk", { url });
  };
  try {
    const label = timeoutText("downloadApk", stallTimeoutMs);
    return await untilStalled(download, stallTimeoutMs, label);
  } finally {
    unsubscribe();
  }
}
