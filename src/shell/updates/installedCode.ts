/*
 * Reads the version of the installed app and shares its code through the run state. A flag set
 * when an install starts makes the next successful reading log what is installed after the return.
 * Update checks pass in the code they have found themselves.
 */
import { getInstalledVersion } from "../../native/installedVersion";
import { appStore } from "../../state/appState";
import { setDiagVersion } from "./diagPing";
import { changeRun, updateReleaseAtom, updateRunAtom } from "./updateAtoms";
import { logUpdateStep, updateLog } from "./updateLog";

let isReturnAwaited = false;

/** Makes the next version reading log whether the update was installed. */
export function awaitReturn(): void {
  isReturnAwaited = true;
}

export async function readInstalledCode(): Promise<void> {
  try {
    const { code, name } = await getInstalledVersion();
    updateLog("installed", code, name);
    setDiagVersion(code, name);
    if (isReturnAwaited) logUpdateStep("back", `po návratu nainstalováno ${name} (${code})`);
    // A failed reading skips this line, so the flag waits for the next one.
    isReturnAwaited = false;
    takeInstalledCode(code);
  } catch (error) {
    updateLog("installed failed", error);
  }
}

export function takeInstalledCode(code: number | undefined): void {
  if (code === undefined || !Number.isFinite(code)) return;
  const release = appStore.get(updateReleaseAtom);
  // Has to be read before `changeRun` below stores the code. Only the first reading may drop a
  // release: with 2351 installed, a stored Play release 2351 is removed and 2352 stays.
  const isFirst = appStore.get(updateRunAtom).installedCode === null;
  // Already installed: the stale "downloaded" flag would keep asking for a restart.
  if (isFirst && release?.channel === "play" && release.versionCode <= code) {
    appStore.set(updateReleaseAtom, null);
  }
  changeRun({ installedCode: code });
}
