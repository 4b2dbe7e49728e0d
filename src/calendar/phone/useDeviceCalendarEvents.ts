import { useEffect, useState } from "react";
import { onAppResume } from "../../native/appResume";
import { deviceCalendar } from "../../native/deviceCalendar";
import { appStore } from "../../state/appState";
import { getDeviceCalendarEvents } from "../../sync/calls/deviceCalendars";
import { addDays, startOfDay } from "../../utils/calendarDays";
import { readCalendarSettings } from "./calendars";
import { type DeviceEntry, deviceEventsToEntries, serverEventsToEntries } from "./deviceEntries";
import { deviceCalendarRevisionAtom } from "./revision";
import { useDeviceCalendarAccess } from "./useDeviceCalendarAccess";

const deviceEventRangeDays = 400;
const noRows: readonly DeviceEntry[] = [];

async function readPhoneRows() {
  if ((await deviceCalendar.checkPermissions()).calendar !== "granted") return noRows;
  const calendars = (await readCalendarSettings()).filter(({ isVisible }) => isVisible);
  const { result } = await deviceCalendar.listEventsInRange({
    from: +addDays(startOfDay(), -deviceEventRangeDays),
    to: +addDays(startOfDay(), deviceEventRangeDays),
    calendarIds: calendars.map(({ id }) => id),
  });
  return deviceEventsToEntries(result, calendars);
}

const readServerRows = async () => serverEventsToEntries(await getDeviceCalendarEvents());

/** The phone's events as calendar rows: from the phone itself, or on the web from the server's copy. */
export function useDeviceCalendarEvents(enabled = true) {
  const { signedIn, remote } = useDeviceCalendarAccess();
  const isActive = enabled && signedIn;
  const [items, setItems] = useState(noRows);

  useEffect(() => {
    if (!isActive) return;
    let latest = 0;
    async function reload() {
      const load = ++latest;
      const rows = await (remote ? readServerRows() : readPhoneRows()).catch(() => noRows);
      if (load === latest) setItems(rows.length ? rows : noRows);
    }
    reload();
    const stopResumes = onAppResume(reload);
    const stopRevisions = appStore.sub(deviceCalendarRevisionAtom, reload);
    return () => {
      latest++;
      stopResumes();
      stopRevisions();
    };
  }, [isActive, remote]);

  return { items: isActive ? items : noRows };
}
