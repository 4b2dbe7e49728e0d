import { type CalendarPermissions, deviceCalendar } from "../../native/deviceCalendar";

export class DeviceCalendarPermissionError extends Error {
  override name = "DeviceCalendarPermissionError";

  constructor() {
    super("Calendar write permission is missing");
  }
}

export function hasWritePermission({ calendar, calendarWrite = calendar }: CalendarPermissions) {
  return calendar === "granted" && calendarWrite === "granted";
}

/** May open the system's dialog, so it is only for a write that the user has just started. */
export async function ensureWritePermission(): Promise<boolean> {
  if (hasWritePermission(await deviceCalendar.checkPermissions())) return true;
  return hasWritePermission(
    await deviceCalendar.requestPermissions({ permissions: ["calendar", "calendarWrite"] }),
  );
}
