import { appUpdateCan, askAppUpdate, callAppUpdate } from "../../native/appUpdate";
import { isNativeAndroid } from "../../native/platform";
import { buildConfig } from "../../state/buildConfig";
import { diagAddress } from "./diagPing";
import { logUpdateStep, updateLog } from "./updateLog";

const timeoutMs = 3000;

/** Records how the phone stands towards installing apps. */
export async function sendUpdateDiagnostics(trigger: "start" | "tap"): Promise<void> {
  if (!isNativeAndroid()) return;
  if (!appUpdateCan("diagnostics")) {
    logUpdateStep("diag", trigger, "plugin bez diagnostics (starší APK)");
    return;
  }
  try {
    const phone = await askAppUpdate("diagnostics", timeoutMs);
    logUpdateStep(
      "diag",
      trigger,
      `build=${phone.buildType} selfUpdate=${phone.selfUpdate}`,
      `verze=${phone.versionCode}/${phone.versionName}`,
      `instalace z=${phone.installer}`,
      `neznámé zdroje=${phone.canInstallUnknown}`,
      `výchozí prohlížeč=${phone.defaultBrowser}`,
      `prohlížeče=${phone.browsers}`,
    );
    if (!buildConfig.UPDATE_SERVER || !appUpdateCan("sendDiag")) return;
    const url = diagAddress("native", trigger, "native");
    callAppUpdate("sendDiag", { url }).catch((error: unknown) =>
      updateLog("sendDiag failed:", error),
    );
  } catch (error) {
    logUpdateStep("diag-fail", trigger, error);
  }
}
