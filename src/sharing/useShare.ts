import { isNativeApp } from "../native/platform";
import { openShareSheet, type ShareRequest } from "../native/shareSheet";
import { buildConfig } from "../state/buildConfig";

export type ShareOutcome = "shared" | "copied" | "cancelled" | "failed";

/** A link into the app. The native shell's own origin would mean nothing to anybody else. */
export function publicLink(path: `/${string}`): string {
  return (isNativeApp() ? buildConfig.PUBLIC_WEB_ORIGIN : location.origin) + path;
}

const hasShareSheet = () => isNativeApp() || typeof navigator.share === "function";

/** Browsers report a cancel by the error's name, the native plugin only in its message. */
function isCancel(error: unknown): boolean {
  const { name = "", message = "" } = Object(error) as Partial<Error>;
  return name === "AbortError" || /cancel/i.test(message);
}

/** Hands a link to the system's share sheet, or else to the clipboard. Never rejects. */
export async function share(request: ShareRequest): Promise<ShareOutcome> {
  try {
    if (hasShareSheet()) {
      await (isNativeApp() ? openShareSheet(request) : navigator.share(request));
      return "shared";
    }
    if (!request.url || !navigator.clipboard) return "failed";
    await navigator.clipboard.writeText(request.url);
    return "copied";
  } catch (error) {
    return isCancel(error) ? "cancelled" : "failed";
  }
}

/**
 * Opens the system's share sheet. False when there is none or it refuses, as browsers do some
 * seconds after the tap: the caller then has to show the link itself.
 */
export async function offerShareSheet(request: ShareRequest): Promise<boolean> {
  return hasShareSheet() && (await share(request)) !== "failed";
}

export const useShare = () => ({ share });
