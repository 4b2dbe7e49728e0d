import {
  type DeviceCalendarInfo,
  deviceCalendar,
  type EventCounts,
} from "../../native/deviceCalendar";
import { addYears, startOfYear } from "../../utils/calendarDays";
import { readDefaultCalendar, readVisibility } from "./storedSettings";

export interface PhoneCalendar extends DeviceCalendarInfo {
  isVisible: boolean;
  isDefault: boolean;
}

type Titled = Pick<DeviceCalendarInfo, "title">;

/** For the settings, where it is clear that the calendar is the phone's. */
export const calendarTitle = ({ title }: Titled) => title || "Kalendář";

/** For calendar rows, where it appears beside the names of the user's lists. */
export const calendarSourceName = ({ title }: Titled) => title || "Kalendář z telefonu";

export const isWritable = ({ writable }: DeviceCalendarInfo) => writable !== false;

export function isHolidayCalendar({ holiday, title }: DeviceCalendarInfo): boolean {
  return Boolean(holiday) || /sv[aá]tk|holiday|feiertag/i.test(title ?? "");
}

/** The phone's calendars with the user's choices. Without a choice only the primary one is shown. */
export async function readCalendarSettings(): Promise<PhoneCalendar[]> {
  const [{ result }, visibility, defaultId] = await Promise.all([
    deviceCalendar.listCalendars(),
    readVisibility(),
    readDefaultCalendar(),
  ]);
  return result.map((calendar) => ({
    ...calendar,
    isVisible: visibility[calendar.id] ?? Boolean(calendar.isPrimary),
    isDefault: calendar.id === defaultId,
  }));
}

/** Where a new event goes. */
export function pickDefaultCalendar(calendars: readonly PhoneCalendar[]) {
  const visible = calendars.filter(({ isVisible }) => isVisible);
  return (
    calendars.find(({ isDefault }) => isDefault) ??
    visible.find(({ isPrimary }) => isPrimary) ??
    visible[0] ??
    calendars[0]
  );
}

export async function countEventsThisYear(): Promise<EventCounts | null> {
  const from = startOfYear();
  try {
    return (await deviceCalendar.countEvents({ from: +from, to: +addYears(from, 1) })).result;
  } catch {
    return null;
  }
}
