import { authSubjectAtom } from "../../auth/session";
import { strictNativeStorage as storage } from "../../native/keyValueStore";
import { appStore } from "../../state/appState";
import { newClientId } from "../../state/ids";
import { createTaskQueue } from "../../utils/taskQueue";

// These belong to the phone, not to the account. A failed read or damaged JSON rejects.

const visibilityKey = "zelvio_device_calendar_visibility";
const defaultCalendarKey = "zelvio_device_calendar_default";
const consentKey = "zelvio_device_calendar_web_consent";
const consentOwnerKey = "zelvio_device_calendar_web_consent_owner";
const deviceKeyKey = "zelvio_device_calendar_device_key";
const appliedChangesKey = "zelvio_device_calendar_applied_changes";

/** By calendar id. */
export type CalendarChoices = Record<string, boolean>;

async function readJson<Value>(key: string): Promise<Value | null> {
  return JSON.parse((await storage.get(key)) ?? "null");
}

/** For read-modify-write steps: a sync and the settings page overlap. */
const inTurn = createTaskQueue();

export async function readVisibility(): Promise<CalendarChoices> {
  return (await readJson<CalendarChoices>(visibilityKey)) ?? {};
}

export async function storeVisibility(calendarId: string, shown: boolean): Promise<void> {
  const visibility = { ...(await readVisibility()), [calendarId]: shown };
  await storage.set(visibilityKey, JSON.stringify(visibility));
}

export const readDefaultCalendar = () => storage.get(defaultCalendarKey);

export const storeDefaultCalendar = (id: string) => storage.set(defaultCalendarKey, id);

/** Identifies this phone to the server. It survives a sign-out. */
export function getDeviceKey(): Promise<string> {
  return inTurn(async () => {
    const stored = await storage.get(deviceKeyKey);
    if (stored) return stored;
    const created = crypto.randomUUID?.() ?? newClientId("dev");
    await storage.set(deviceKeyKey, created);
    return created;
  });
}

/** The token's subject, because that is the account an upload would go to. */
const currentUser = () => appStore.get(authSubjectAtom);

async function ownConsent(): Promise<CalendarChoices | null> {
  const user = currentUser();
  const [consent, owner] = await Promise.all([
    readJson<CalendarChoices>(consentKey),
    storage.get(consentOwnerKey),
  ]);
  if (!consent || !user) return null;
  if (!owner) await storage.set(consentOwnerKey, user);
  return !owner || owner === user ? consent : null;
}

/** Which calendars may be uploaded. Null without a consent; that of another user doesn't count. */
export const readWebConsent = () => inTurn(ownConsent);

export const consentedIds = (consent: CalendarChoices) =>
  Object.keys(consent).filter((id) => consent[id]);

export function updateWebConsent(change: (consent: CalendarChoices) => CalendarChoices) {
  return inTurn(async () => {
    const user = currentUser();
    if (!user) throw new Error("Nobody is signed in");
    const known = await ownConsent();
    if (!known) {
      // In this order an interruption never leaves one user's choices under another's name.
      await storage.remove(consentKey);
      await storage.set(consentOwnerKey, user);
    }
    const consent = change(known ?? {});
    await storage.set(consentKey, JSON.stringify(consent));
    return consent;
  });
}

/** Ends the syncing, unless a calendar has been turned on meanwhile. */
export function removeUnusedWebConsent(): Promise<void> {
  return inTurn(async () => {
    const consent = await ownConsent();
    if (!consent || consentedIds(consent).length > 0) return;
    await storage.remove(consentKey);
    await storage.remove(consentOwnerKey);
  });
}

/** Web changes that the phone has written, but not yet reported to the server. */
export async function readAppliedChanges(): Promise<string[]> {
  return (await readJson<string[]>(appliedChangesKey)) ?? [];
}

export function writeAppliedChanges(changeKeys: readonly string[]): Promise<void> {
  if (!changeKeys.length) return storage.remove(appliedChangesKey);
  return storage.set(appliedChangesKey, JSON.stringify(changeKeys));
}
