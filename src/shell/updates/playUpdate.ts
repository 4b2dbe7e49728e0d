import {
  appUpdateCan,
  askAppUpdate,
  expectAppUpdateCan,
  onAppUpdate,
  type PlayUpdateEvent,
  type PlayUpdateInfo,
  type PlayUpdateType,
} from "../../native/appUpdate";
import type { ReportProgress } from "./installApk";
import { logUpdateStep, updateLog } from "./updateLog";

const askTimeoutMs = 8000;
const flexibleTimeoutMs = 180_000;
const immediateTimeoutMs = 300_000;

/** What the store has for this app. */
export async function checkPlayUpdateInfo({ immediate = false } = {}): Promise<PlayUpdateInfo> {
  const info = await askAppUpdate("checkPlayUpdate", askTimeoutMs, { immediate });
  const { available, type, versionCode, updatePriority, installStatus } = info;
  updateLog(
    "checkPlayUpdate →",
    available ? type : "none",
    `vc=${versionCode}`,
    `prio=${updatePriority}`,
    installStatus,
  );
  return info;
}

/** Opens the store's own dialog. */
export async function startPlayFlow(type: PlayUpdateType = "flexible", report: ReportProgress) {
  expectAppUpdateCan("startPlayUpdate");
  logUpdateStep("play-start", type);
  report(0, type === "immediate" ? "install" : "download");
  const timeoutMs = type === "immediate" ? immediateTimeoutMs : flexibleTimeoutMs;
  const reply = await askAppUpdate("startPlayUpdate", timeoutMs, { type });
  if (reply.canceled) {
    logUpdateStep("play-cancel", type);
    return { started: false, accepted: false, canceled: true, type };
  }
  logUpdateStep("play-accepted", type);
  const accepted = Boolean(reply.accepted);
  return { started: reply.started ?? accepted, accepted, canceled: false, type };
}

/** Installs what the store has downloaded; the app restarts. */
export async function completePlayFlow(): Promise<void> {
  expectAppUpdateCan("completePlayUpdate");
  logUpdateStep("play-complete", "restart");
  await askAppUpdate("completePlayUpdate", flexibleTimeoutMs);
}

/** Tells whether the store has finished a download while the app was away. */
export async function resumePlayFlow(): Promise<{ resumed?: boolean; downloaded?: boolean }> {
  if (!appUpdateCan("resumePlayUpdate")) return { resumed: false };
  try {
    return await askAppUpdate("resumePlayUpdate", askTimeoutMs);
  } catch (error) {
    updateLog("resumePlayUpdate failed:", error);
    return { resumed: false };
  }
}

/** Follows the store's download. Gives the function that ends it. */
export function listenPlayUpdate(onEvent: (event: PlayUpdateEvent) => void): Promise<() => void> {
  return onAppUpdate("playUpdate", (event) => {
    try {
      onEvent(event);
    } catch (error) {
      updateLog("listenPlayUpdate handler failed:", error);
    }
  });
}
