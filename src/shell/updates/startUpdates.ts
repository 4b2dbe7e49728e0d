import { getInstalledVersion } from "../../native/installedVersion";
import { setDiagVersion } from "./diagPing";
import { changeRun, idleRun } from "./updateAtoms";
import { waitForUpdateChannel } from "./updateChannel";
import { logUpdateStep, updateLog } from "./updateLog";

/** Detects the update channel, which all update checks wait for. */
export function startUpdates(): () => void {
  let isOver = false;
  const start = async () => {
    updateLog("start");
    const installed = await getInstalledVersion().catch(() => null);
    if (installed) setDiagVersion(installed.code, installed.name);
    const channel = await waitForUpdateChannel();
    logUpdateStep("boot", `kanál=${channel ?? "žádný"}`);
    if (channel && !isOver) changeRun({ channel });
    else updateLog("start aborted (no channel or unmounted)");
  };
  start();
  return () => {
    isOver = true;
    changeRun(idleRun);
  };
}
