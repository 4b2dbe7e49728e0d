import { useEffect, useEffectEvent, useRef, useState } from "react";
import { onAppResume } from "../../native/appResume";
import {
  type CalendarPermission,
  deviceCalendar,
  type EventCounts,
} from "../../native/deviceCalendar";
import { canTurnOffWebConsent, syncDeviceCalendarUpload } from "./calendarSync";
import { countEventsThisYear, type PhoneCalendar, readCalendarSettings } from "./calendars";
import { ensureWritePermission } from "./permissions";
import { raiseRevision } from "./revision";
import {
  type CalendarChoices,
  readWebConsent,
  storeDefaultCalendar,
  storeVisibility,
  updateWebConsent,
} from "./storedSettings";

interface PhoneSettings {
  /** Null before the first load. */
  permission: CalendarPermission | null;
  calendars: PhoneCalendar[];
  counts: EventCounts | null;
  webConsent: CalendarChoices;
}

const unread: PhoneSettings = { permission: null, calendars: [], counts: null, webConsent: {} };

async function readPhoneSettings(): Promise<PhoneSettings> {
  const permission = (await deviceCalendar.checkPermissions()).calendar;
  const [calendars, counts] =
    permission === "granted"
      ? await Promise.all([readCalendarSettings(), countEventsThisYear()])
      : [[], null];
  return { permission, calendars, counts, webConsent: (await readWebConsent()) ?? {} };
}

export type DeviceCalendarSettings = ReturnType<typeof useDeviceCalendarSettings>;

export function useDeviceCalendarSettings(enabled: boolean) {
  const [settings, setSettings] = useState(unread);
  const [waiting, setWaiting] = useState(0);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState(false);
  const latestRefresh = useRef(0);
  const storedChanges = useRef(0);

  /** Shows the phone's own data at once; only `waiting` needs the server. */
  async function refresh(): Promise<void> {
    const ticket = ++latestRefresh.current;
    const changesBefore = storedChanges.current;
    const read = await readPhoneSettings();
    if (ticket !== latestRefresh.current) return;
    // A switch was changed meanwhile, and would jump back.
    if (changesBefore !== storedChanges.current) return refresh();
    setSettings(read);
    syncDeviceCalendarUpload().then(
      (result) => setWaiting(result.waiting),
      () => setWaiting(0),
    );
  }

  const load = useEffectEvent(() => {
    setError(false);
    refresh().catch(() => setError(true));
  });
  useEffect(() => {
    if (!enabled) return;
    load();
    return onAppResume(() => load());
  }, [enabled]);

  /** Returns nothing when the action failed or didn't run. */
  async function act<Result>(action: () => Promise<Result>): Promise<Result | undefined> {
    if (!enabled || busy) return;
    setBusy(true);
    setError(false);
    try {
      return await action();
    } catch {
      setError(true);
    } finally {
      setBusy(false);
    }
  }

  function showStored(change: (current: PhoneSettings) => Partial<PhoneSettings>): void {
    storedChanges.current++;
    setSettings((current) => ({ ...current, ...change(current) }));
  }

  const showOnCalendars = (change: (calendar: PhoneCalendar) => Partial<PhoneCalendar>) =>
    showStored(({ calendars }) => ({
      calendars: calendars.map((calendar) => ({ ...calendar, ...change(calendar) })),
    }));

  const sync = async () => setWaiting((await syncDeviceCalendarUpload()).waiting);

  return {
    ...settings,
    waiting,
    busy,
    error,

    requestPermission: () =>
      act(async () => {
        await deviceCalendar.requestPermissions();
        raiseRevision();
        await refresh();
      }),

    openSettings: () => act(() => deviceCalendar.openSettings()),

    setVisibility: (calendarId: string, isVisible: boolean) =>
      act(async () => {
        await storeVisibility(calendarId, isVisible);
        showOnCalendars(({ id }) => (id === calendarId ? { isVisible } : {}));
        raiseRevision();
      }),

    setDefaultCalendar: (calendarId: string) =>
      act(async () => {
        await storeDefaultCalendar(calendarId);
        showOnCalendars(({ id }) => ({ isDefault: id === calendarId }));
      }),

    /** False when the consent has to stay on, because web changes would be lost. */
    setWebConsent: (calendarId: string, on: boolean) =>
      act(async () => {
        if (!on && !(await canTurnOffWebConsent(calendarId))) return false;
        const webConsent = await updateWebConsent((stored) => ({ ...stored, [calendarId]: on }));
        showStored(() => ({ webConsent }));
        await sync();
        return true;
      }),

    allowWrite: () =>
      act(async () => {
        await ensureWritePermission();
        await sync();
      }),
  };
}
