import { appUpdateCan, askAppUpdate, callAppUpdate } from "../../native/appUpdate";
import { isNativeAndroid } from "../../native/platform";
import { buildConfig } from "../../state/buildConfig";
import { diagUrl } from "./diagPing";
import { logUpdateStep, updateLog } from "./updateLog";

const timeoutMs = 3000;

/** Logs the device's installer, permissions and browsers. */
export async function sendUpdateDiagnostics(trigger: "start" | "tap"): Promise<void> {
  if (!isNativeAndroid()) return;
  if (!appUpdateCan("diagnostics")) {
    logUpdateStep("diag", trigger, "plugin bez diagnostics (starší APK)");
    return;
  }
  try {
    const device = await askAppUpdate("diagnostics", timeoutMs);
    logUpdateStep(
      "diag",
      trigger,
      `build=${device.buildType} selfUpdate=${device.selfUpdate}`,
      `verze=${device.versionCode}/${device.versionName}`,
      `instalace z=${device.installer}`,
      `neznámé zdroje=${device.canInstallUnknown}`,
      `výchozí prohlížeč=${device.defaultBrowser}`,
      `prohlížeče=${device.browsers}`,
    );
    if (!buildConfig.UPDATE_SERVER || !appUpdateCan("sendDiag")) return;
    const url = diagUrl("native", trigger, "native");
    callAppUpdate("sendDiag", { url }).catch((error: unknown) =>
      updateLog("sendDiag failed:", error),
    );
  } catch (error) {
    logUpdateStep("diag-fail", trigger, error);
  }
}
