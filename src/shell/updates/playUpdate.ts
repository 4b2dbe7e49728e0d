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

/** Google Play's update info for this app. */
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

/** Opens Google Play's update dialog. */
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

/** Installs the downloaded update; the app restarts. */
export async function completePlayFlow(): Promise<void> {
  expectAppUpdateCan("completePlayUpdate");
  logUpdateStep("play-complete", "restart");
  await askAppUpdate("completePlayUpdate", flexibleTimeoutMs);
}

/** Reports whether a download finished while the app was in the background. */
export async function resumePlayFlow(): Promise<{ resumed?: boolean; downloaded?: boolean }> {
  if (!appUpdateCan("resumePlayUpdate")) return { resumed: false };
  try {
    return await askAppUpdate("resumePlayUpdate", askTimeoutMs);
  } catch (error) {
    updateLog("resumePlayUpdate failed:", error);
    return { resumed: false };
  }
}

/** Subscribes to download events. Resolves to the unsubscribe function. */
export function listenPlayUpdate(onEvent: (event: PlayUpdateEvent) => void): Promise<() => void> {
  return onAppUpdate("playUpdate", (event) => {
    try {
      onEvent(event);
    } catch (error) {
      updateLog("listenPlayUpdate handler failed:", error);
    }
  });
}
