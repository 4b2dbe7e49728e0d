import type { CapacitorGlobal } from "@capacitor/core";

/** The shell injects this before the page loads, so the library can stay out of the first load. */
const bridge = () => (globalThis as { Capacitor?: CapacitorGlobal }).Capacitor;

export function isNativeApp(): boolean {
  try {
    return bridge()?.isNativePlatform() ?? false;
  } catch {
    return false;
  }
}

/** The phone's platform as the shell names it; null in a browser. */
export function shellPlatform(): string | null {
  try {
    const platform = bridge()?.getPlatform() ?? "web";
    // The shell's library calls a browser "web". There the user agent decides.
    return platform === "web" ? null : platform;
  } catch {
    return null;
  }
}

function userAgent(): string {
  return typeof navigator === "undefined" ? "" : (navigator.userAgent ?? "");
}

export function isIOS(): boolean {
  const platform = shellPlatform();
  return platform ? platform === "ios" : /iPad|iPhone|iPod/.test(userAgent());
}

export function isAndroid(): boolean {
  const platform = shellPlatform();
  return platform ? platform === "android" : /android/i.test(userAgent());
}

/** Our own app on an Android phone. */
export const isNativeAndroid = () => isNativeApp() && isAndroid();

/** An Android browser proper: neither our shell nor another app's web view. */
export function isAndroidBrowser(): boolean {
  const agent = userAgent();
  return !isNativeApp() && /android/i.test(agent) && !/; wv\)/i.test(agent);
}
