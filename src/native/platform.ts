import type { CapacitorGlobal } from "@capacitor/core";

/** Injected before the page loads, so @capacitor/core can stay out of the entry chunk. */
const bridge = () => (globalThis as { Capacitor?: CapacitorGlobal }).Capacitor;

export function isNativeApp(): boolean {
  try {
    return bridge()?.isNativePlatform() ?? false;
  } catch {
    return false;
  }
}

/** The native platform's name; null in a browser. */
export function shellPlatform(): string | null {
  try {
    const platform = bridge()?.getPlatform() ?? "web";
    // Capacitor calls a browser "web". There the user agent decides.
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

export const isNativeAndroid = () => isNativeApp() && isAndroid();

/** A real Android browser: neither the native app nor another app's web view. */
export function isAndroidBrowser(): boolean {
  const agent = userAgent();
  return !isNativeApp() && /android/i.test(agent) && !/; wv\)/i.test(agent);
}
