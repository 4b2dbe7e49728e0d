import { CapacitorCookies } from "@capacitor/core";

/** Clears the cookies of every site in the native app's web view. */
export function clearAllCookies(): Promise<void> {
  return CapacitorCookies.clearAllCookies();
}
