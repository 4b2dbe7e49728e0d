/*
 * Looks up the newest version through Google Play or the update server and stores the result for
 * the update prompt. Both paths run in the same order: fetch, note the time, stop if aborted, take
 * over the installed version, then store the release. Errors are logged and not passed on to the
 * caller.
 */
import { appStore } from "../../state/appState";
import { findApkUpdate, findPlayUpdate } from "./findUpdate";
import { takeInstalledCode } from "./installedCode";
import { changeRun, updateReleaseAtom } from "./updateAtoms";
import { updateLog } from "./updateLog";
import type { UpdateChannel } from "./updateOffers";

const minGapMs = 30_000;
/**
 * Minus infinity makes the elapsed time infinite, so the first check is not throttled.
 */
let lastCheckAt = Number.NEGATIVE_INFINITY;

/** Checks for a newer version. Throttled unless `force` is set. */
export async function checkForUpdate(
  channel: UpdateChannel,
  signal: AbortSignal,
  { force = false } = {},
): Promise<void> {
  if (!force && performance.now() - lastCheckAt < minGapMs) {
    updateLog("check skipped (gap)");
    return;
  }
  const mark = channel === "play" ? " (play)" : "";
  updateLog(`check begin${mark}`);
  try {
    await (channel === "play" ? checkStore(signal) : checkServer(signal));
  } catch (error) {
    updateLog(`check failed${mark}`, error);
  }
}

async function checkStore(signal: AbortSignal): Promise<void> {
  const { installed, info, offer } = await findPlayUpdate();
  // Set only after a successful lookup, so a failed check can be repeated at once, while an
  // aborted one still starts the 30 second gap.
  lastCheckAt = performance.now();
  if (signal.aborted) return;
  takeInstalledCode(installed?.code);
  appStore.set(updateReleaseAtom, offer);
  // The download is already there, so the next tap on install goes straight to completing it.
  if (offer?.downloaded) changeRun({ installerOpened: true, progress: null, phase: null });
  updateLog(
    "check ok (play)",
    `installed=${installed?.code}`,
    `available=${info.available}`,
    `type=${offer?.type}`,
    `mandatory=${offer?.mandatory}`,
    `prio=${info.updatePriority}`,
    `vc=${info.versionCode}`,
  );
}

async function checkServer(signal: AbortSignal): Promise<void> {
  const { installed, release, offer } = await findApkUpdate();
  lastCheckAt = performance.now();
  if (signal.aborted) return;
  takeInstalledCode(installed?.code);
  // Unlike the Play path, this stores the release itself; the offer computed from it is used only
  // for the log.
  appStore.set(updateReleaseAtom, release);
  updateLog(
    "check ok",
    `installed=${installed?.code}`,
    `latest=${release.versionCode}`,
    `offer=${offer?.versionName ?? null}`,
  );
}
