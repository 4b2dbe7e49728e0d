import { registerPlugin } from "@capacitor/core";
import { isNativeApp } from "./platform";

interface ReminderBackgroundPlugin {
  status(): Promise<{ unrestricted?: boolean; lastCheckAt?: number }>;
  requestUnrestricted(): Promise<{ opened?: boolean }>;
  guardStatus(): Promise<{ available?: boolean }>;
  startGuard(): Promise<{ running?: boolean }>;
  stopGuard(): Promise<{ running?: boolean }>;
}

export interface ReminderBackgroundStatus {
  /** Whether the app may run in the background without restriction; null when unknown. */
  unrestricted: boolean | null;
  /** When the phone last checked the reminders in the background, in ms. */
  lastCheckAt: number | null;
}

let plugin: ReminderBackgroundPlugin | undefined;

/** Null in a browser and when the call fails. */
async function ask<Reply>(call: (plugin: ReminderBackgroundPlugin) => Promise<Reply>) {
  if (!isNativeApp()) return null;
  plugin ??= registerPlugin<ReminderBackgroundPlugin>("ReminderBackground");
  return call(plugin).catch(() => null);
}

export async function backgroundRunStatus(): Promise<ReminderBackgroundStatus> {
  const reply = await ask((phone) => phone.status());
  if (!reply) return { unrestricted: null, lastCheckAt: null };
  const lastCheckAt = Number(reply.lastCheckAt);
  return {
    unrestricted: Boolean(reply.unrestricted),
    lastCheckAt: lastCheckAt > 0 ? lastCheckAt : null,
  };
}

/** True when the system setting was opened. */
export async function requestUnrestrictedBackground(): Promise<boolean> {
  return Boolean((await ask((phone) => phone.requestUnrestricted()))?.opened);
}

export async function reminderGuardAvailable(): Promise<boolean> {
  return Boolean((await ask((phone) => phone.guardStatus()))?.available);
}

/** Starts or stops the exact-minute guard. Resolves to whether it is running afterwards. */
export async function setReminderGuard(on: boolean): Promise<boolean> {
  return Boolean((await ask((phone) => (on ? phone.startGuard() : phone.stopGuard())))?.running);
}
