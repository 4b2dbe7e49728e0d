import { onAppResume } from "../../native/appResume";
import type { PlayUpdateEvent } from "../../native/appUpdate";
import { appStore } from "../../state/appState";
import { networkAtom } from "../../state/network";
import { checkForUpdate } from "./checkForUpdate";
import { readInstalledCode } from "./installedCode";
import { listenPlayUpdate } from "./playUpdate";
import { changeRun, updateReleaseAtom } from "./updateAtoms";
import { sendUpdateDiagnostics } from "./updateDiagnostics";
import { logUpdateStep, updateLog } from "./updateLog";
import type { UpdateChannel } from "./updateOffers";

const periodMs = 5 * 60 * 1000;
/** The network and Google Play are often ready later than the app. */
const againAfterMs = [2000, 5000, 15_000];

/** Checks for updates periodically, on resume and on reconnection, until the signal aborts. */
export async function watchForUpdates(channel: UpdateChannel, signal: AbortSignal): Promise<void> {
  if (channel === "sideload") sendUpdateDiagnostics("start");
  const check = (force: boolean) => checkForUpdate(channel, signal, { force });
  await readInstalledCode();
  await check(true);
  if (signal.aborted) return;

  const timers = [
    setInterval(() => check(false), periodMs),
    ...againAfterMs.map((ms) => setTimeout(() => check(true), ms)),
  ];
  const cleanups = [
    () => timers.forEach(clearTimeout),
    onAppResume(() => {
      readInstalledCode();
      check(false);
    }),
    appStore.sub(networkAtom, () => {
      if (!appStore.get(networkAtom).connected) return;
      updateLog("network online → check");
      check(true);
    }),
  ];
  signal.addEventListener("abort", () => {
    for (const end of cleanups) end();
  });

  if (channel !== "play") return;
  try {
    const unsubscribe = await listenPlayUpdate(takePlayEvent);
    if (signal.aborted) unsubscribe();
    else signal.addEventListener("abort", unsubscribe);
  } catch (error) {
    updateLog("listenPlayUpdate failed", error);
  }
}

/** Applies Google Play's download events. */
function takePlayEvent({ status, percent, errorCode }: PlayUpdateEvent): void {
  if (status === "DOWNLOADING" || status === "PENDING") {
    changeRun({ phase: "download", ...(Number.isFinite(percent) && { progress: percent }) });
  } else if (status === "DOWNLOADED") {
    // Clear the progress, or the restart button would stay disabled.
    changeRun({ progress: null, phase: null, installerOpened: true, failed: false });
    appStore.set(updateReleaseAtom, (release) =>
      release?.channel === "play" ? { ...release, downloaded: true } : release,
    );
    logUpdateStep("play-downloaded", "flexible ready");
  } else if (status === "FAILED") {
    const failReason = `Play stahování selhalo (kód ${errorCode ?? "?"})`;
    changeRun({ failed: true, failReason, progress: null, phase: null });
    logUpdateStep("play-fail", errorCode);
  }
}
