import { registerPlugin } from "@capacitor/core";
import { DeadlineError, withDeadline } from "../utils/deadline";
import { isRecord } from "../utils/isRecord";
import { isNativeApp } from "./platform";
import {
  isPermissionDenied,
  type PositionFix,
  positionError,
  raceCurrentPosition,
  unavailable,
  watchPositionOnce,
} from "./webLocation";

interface NativeFix {
  latitude?: number;
  longitude?: number;
  accuracy?: number;
}

interface LocationSettingsPlugin {
  enable(): Promise<{ enabled?: boolean }>;
  ensureAccess(): Promise<{ granted?: boolean }>;
  getPosition(options: { timeout: number; maximumAge: number }): Promise<NativeFix>;
  waitForPosition(options: { timeout: number }): Promise<NativeFix>;
  locate(options: { timeout: number; maximumAge: number }): Promise<NativeFix>;
}

let plugin: LocationSettingsPlugin | undefined;

function locationPlugin(): LocationSettingsPlugin {
  plugin ??= registerPlugin<LocationSettingsPlugin>("LocationSettings");
  return plugin;
}

/** How long the user may take to answer a system dialog. */
const dialogMs = 120_000;
const freshFixMs = 25_000;
const maximumAge = 60_000;

const denied = () => positionError(1, "Location permission denied", "permission");
const switchedOff = () => positionError(2, "Location is off", "off");

/** The code of a plugin failure: "permission", "off", "nofix", "UNIMPLEMENTED"… */
function positionErrorCode(error: unknown): string | null {
  if (!isRecord(error)) return null;
  if (typeof error.code === "string") return error.code;
  if (isRecord(error.data) && typeof error.data.code === "string") return error.data.code;
  return error instanceof DeadlineError ? "nofix" : null;
}

async function nativeFix(call: Promise<NativeFix>, ms: number, name: string): Promise<PositionFix> {
  const fix = await withDeadline(call, ms, `LocationSettings.${name}`);
  const { latitude, longitude, accuracy = null } = fix ?? {};
  if (typeof latitude !== "number" || typeof longitude !== "number") throw unavailable();
  return { coords: { latitude, longitude, accuracy } };
}

function locateNative() {
  const call = locationPlugin().locate({ timeout: freshFixMs, maximumAge });
  return nativeFix(call, freshFixMs + dialogMs, "locate");
}

function getNativePosition() {
  const call = locationPlugin().getPosition({ timeout: 12_000, maximumAge });
  return nativeFix(call, 14_000, "getPosition");
}

function waitForNativePosition() {
  const call = locationPlugin().waitForPosition({ timeout: freshFixMs });
  return nativeFix(call, freshFixMs + 2000, "waitForPosition").catch((error) => {
    const code = positionErrorCode(error);
    if (code !== "UNIMPLEMENTED" && code !== "UNAVAILABLE") throw error;
    return watchPositionOnce({ timeout: freshFixMs });
  });
}

/** A plugin failure defers to the next step; a dialog that times out counts as refused. */
function enableLocationServices(): Promise<boolean> {
  return withDeadline(locationPlugin().enable(), dialogMs, "LocationSettings.enable").then(
    (reply) => reply?.enabled === true,
    (error) => !(error instanceof DeadlineError),
  );
}

function ensureLocationAccess(): Promise<boolean> {
  const call = locationPlugin().ensureAccess();
  return withDeadline(call, dialogMs, "LocationSettings.ensureAccess").then(
    (reply) => reply?.granted === true,
    () => true,
  );
}

/** Throws for errors that no other source can overcome; otherwise returns the error code. */
function passableCode(error: unknown): string | null {
  const code = positionErrorCode(error);
  if (code === "permission") throw denied();
  if (code === "off") throw switchedOff();
  return code;
}

function webViewPosition(): Promise<PositionFix> {
  return raceCurrentPosition().catch((error) => {
    throw isPermissionDenied(error) ? denied() : positionError(2, "No location fix", "nofix");
  });
}

/** The current position. Prompts for permission when needed. */
export async function getLocation(): Promise<PositionFix> {
  if (!isNativeApp()) return raceCurrentPosition();
  try {
    return await locateNative();
  } catch (error) {
    if (passableCode(error) === "nofix") return webViewPosition();
  }

  // Older APKs lack `locate` and offer only its individual steps.
  if (!(await enableLocationServices())) throw switchedOff();
  if (!(await ensureLocationAccess())) throw denied();
  for (const source of [getNativePosition, waitForNativePosition]) {
    try {
      return await source();
    } catch (error) {
      passableCode(error);
    }
  }
  return webViewPosition();
}

export const isLocationOff = (failure: unknown) => isRecord(failure) && failure.reason === "off";

export function locationErrorText(failure: unknown, { native = false } = {}): string {
  if (isPermissionDenied(failure)) {
    return `Poloha není povolená — povol ji v nastavení ${native ? "aplikace" : "prohlížeče"}.`;
  }
  if (isLocationOff(failure)) return "Poloha je v zařízení vypnutá. Zapni ji a zkus to znovu.";
  return "Poloha se zatím nenašla — GPS nemá signál. Zkus to venku nebo u okna.";
}
