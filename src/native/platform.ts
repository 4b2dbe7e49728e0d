import { Capacitor } from "@capacitor/core";

export function isNativeApp(): boolean {
  try {
    return Capacitor.isNativePlatform();
  } catch {
    return false;
  }
}

/** The phone's platform as the shell names it; null in a browser. */
export function shellPlatform(): string | null {
  try {
    const platform = Capacitor.getPlatform();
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
