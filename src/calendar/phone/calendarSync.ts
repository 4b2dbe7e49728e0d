import { deviceCalendar } from "../../native/deviceCalendar";
import { getDeviceCalendarChanges, syncDeviceCalendars } from "../../sync/calls/deviceCalendars";
import { applyWebChanges } from "./applyWebChanges";
import { buildCalendarUpload, calendarWindow } from "./calendarUpload";
import { ensureWritePermission, hasWritePermission } from "./permissions";
import { raiseRevision } from "./revision";
import {
  type CalendarChoices,
  consentedIds,
  getDeviceKey,
  readAppliedChanges,
  readWebConsent,
  removeUnusedWebConsent,
  updateWebConsent,
  writeAppliedChanges,
} from "./storedSettings";

interface SyncResult {
  /** Web changes that wait for write permission. */
  waiting: number;
}

async function readUpload(consent: CalendarChoices) {
  const calendarIds = consentedIds(consent);
  if (!calendarIds.length) return [];
  const calendars = await deviceCalendar.listCalendars();
  // Android may give the id of a deleted calendar to the next one.
  const listed = new Set(calendars.result.map(({ id }) => String(id)));
  if (calendarIds.some((id) => !listed.has(id))) {
    await updateWebConsent((stored) =>
      Object.fromEntries(Object.entries(stored).filter(([id]) => listed.has(id))),
    );
  }
  const range = { ...calendarWindow(), calendarIds, details: true };
  const events = await deviceCalendar.listEventsInRange(range);
  return buildCalendarUpload(calendars.result, events.result, consent);
}

async function runSync(): Promise<SyncResult> {
  const consent = await readWebConsent();
  if (!consent) return { waiting: 0 };
  const deviceKey = await getDeviceKey();
  const mayRead = (await deviceCalendar.checkPermissions()).calendar === "granted";

  const { handled, waiting } = await applyWebChanges(deviceKey, consent);
  // An upload without their calendar would delete them.
  if (!mayRead && waiting && consentedIds(consent).length) return { waiting };
  if (handled.length) raiseRevision();

  const calendars = mayRead ? await readUpload(consent) : [];
  await syncDeviceCalendars({ deviceKey, calendars, handledChangeKeys: handled });

  if (handled.length) {
    await writeAppliedChanges((await readAppliedChanges()).filter((key) => !handled.includes(key)));
  }
  if (!consentedIds(consent).length) await removeUnusedWebConsent();
  return { waiting };
}

let running: Promise<SyncResult> | null = null;
let queued: Promise<SyncResult> | null = null;

/**
 * Applies the web's changes, then uploads the consented calendars. A run in progress may have read the
 * consent too early, so calls during it share one more run after it.
 */
export function syncDeviceCalendarUpload(): Promise<SyncResult> {
  const start = () => {
    queued = null;
    running = runSync().finally(() => {
      running = null;
    });
    return running;
  };
  if (running) queued ??= running.then(start, start);
  return queued ?? start();
}

/** The consent that the last sign-out withdrew. */
let revoked: CalendarChoices | null = null;

/**
 * At sign-out: withdraws every consent and removes the server's copy. Should that fail or be cut
 * short, the empty consent stays behind, and this user's next run finishes the job.
 */
export async function revokeDeviceCalendarUpload(): Promise<void> {
  revoked = await readWebConsent();
  if (!revoked) return;
  await updateWebConsent(() => ({}));
  await syncDeviceCalendarUpload();
}

/** After a sign-out that failed or was cancelled. */
export async function restoreDeviceCalendarUpload(): Promise<void> {
  const consent = revoked;
  if (!consent) return;
  revoked = null;
  await updateWebConsent(() => consent);
  await syncDeviceCalendarUpload();
}

/** False while web changes would be lost with the calendar's copy. May ask for write permission. */
export async function canTurnOffWebConsent(calendarId: string): Promise<boolean> {
  if (hasWritePermission(await deviceCalendar.checkPermissions())) return true;
  const changes = await getDeviceCalendarChanges(await getDeviceKey());
  return changes.every(({ calendarKey }) => calendarKey !== calendarId) || ensureWritePermission();
}
