/*
 * Carries out the update the user has tapped, through Google Play or by installing an APK, and
 * records each stage in the shared run state that the dialog displays. The exported function
 * guards against parallel runs and turns every error into a failed state, so its promise does not
 * reject for a failed install. Postponing stores the version and the time instead.
 */
import { appStore } from "../../state/appState";
import { installApk, type ReportProgress } from "./installApk";
import { awaitReturn } from "./installedCode";
import { completePlayFlow, startPlayFlow } from "./playUpdate";
import { changeRun, updatePostponedAtom, updateRunAtom } from "./updateAtoms";
import { sendUpdateDiagnostics } from "./updateDiagnostics";
import { errorText, logUpdateStep, updateLog } from "./updateLog";
import type { ApkOffer, PlayRelease, UpdateOffer } from "./updateOffers";

let isInstalling = false;

/** Runs the next step of the update. Does nothing while one is running. */
export async function installUpdate(update: UpdateOffer): Promise<void> {
  if (isInstalling) return;
  isInstalling = true;
  changeRun({ failed: false, failReason: null });
  // Set before the install starts, since the app may be left or replaced while it runs.
  awaitReturn();
  try {
    await (update.channel === "play" ? installFromStore(update) : installFromServer(update));
  } catch (error) {
    const failReason = errorText(error);
    logUpdateStep("install-fail", failReason);
    // Clearing the progress ends the busy state, and the user can try again.
    changeRun({ failed: true, failReason, progress: null, phase: null });
  }
  isInstalling = false;
}

async function installFromStore({ versionName, type, downloaded }: PlayRelease): Promise<void> {
  logUpdateStep("tap", `Play Aktualizovat ${versionName} (${type})`);
  // The second tap of a Play update: the package is already downloaded or accepted, so only its
  // completion is left.
  if (downloaded || appStore.get(updateRunAtom).installerOpened) {
    changeRun({ phase: "install", progress: 100 });
    await completePlayFlow();
    changeRun({ installerOpened: true, progress: null, phase: null });
    return;
  }
  changeRun({ installerOpened: false });
  const { started, accepted } = await startPlayFlow(type, reportProgress);
  // From here on, Google Play's events report the download.
  if (type === "flexible" && started) return;
  // Reached by an immediate update, or by a flexible one that did not start. `accepted` decides
  // whether the next tap completes the update or starts it again.
  changeRun({ installerOpened: accepted, progress: null, phase: null });
}

async function installFromServer({ versionName, apkUrl }: ApkOffer): Promise<void> {
  // Progress 0 shows the run as active from the tap on, even while the install permission is still
  // being asked for.
  changeRun({ installerOpened: false, phase: "download", progress: 0 });
  logUpdateStep("tap", `Aktualizovat na ${versionName}`);
  sendUpdateDiagnostics("tap");
  const { versionName: installed, installer } = await installApk(apkUrl, reportProgress);
  changeRun({ installerOpened: true, progress: null, phase: null });
  updateLog("install via installer", installed, installer);
}

/**
 * An event without a phase leaves the key out, so the current phase is not overwritten with
 * undefined.
 */
const reportProgress: ReportProgress = (progress, phase) =>
  changeRun(phase ? { progress, phase } : { progress });

/** Snoozes this version for a day. */
export function postponeUpdate({ mandatory, versionCode, versionName }: UpdateOffer): void {
  if (mandatory) return;
  logUpdateStep("postpone", versionName);
  appStore.set(updatePostponedAtom, { versionCode, at: Date.now() });
}
