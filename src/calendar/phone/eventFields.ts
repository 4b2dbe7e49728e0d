import { type OccurRange, occurRangeForDay, parseDayTime } from "../../lists/dates/occurRange";
import type { EventTimes } from "../../native/deviceCalendar";
import { toLocalDateTimeInput } from "../../utils/localTime";

export const maxEventTitleLength = 500;
export const maxEventLocationLength = 500;
export const maxEventDescriptionLength = 2000;

/** A UTC day, in which the phone counts all-day events. */
export const dayMs = 86_400_000;

export const utcDayKey = (time: number) => new Date(time).toISOString().slice(0, 10);

const utcMidnight = (day: string) => Date.parse(`${day}T00:00Z`);

export function deviceEventToRange(
  { begin, end, allDay }: { begin: number; end: number; allDay: boolean },
  now = new Date(),
): OccurRange {
  if (allDay) {
    const lastDay = Math.max(begin, end - dayMs);
    const hiddenTimes = occurRangeForDay(now, "", now);
    return { ...hiddenTimes, fromDay: utcDayKey(begin), toDay: utcDayKey(lastDay) };
  }
  const [fromDay = "", fromTime = ""] = toLocalDateTimeInput(begin).split("T");
  const [toDay = "", toTime = ""] = toLocalDateTimeInput(Math.max(begin, end)).split("T");
  return { fromDay, fromTime, toDay, toTime, allDay };
}

export function rangeToDeviceEvent(range: OccurRange): EventTimes {
  const { fromDay, fromTime, toDay, toTime, allDay } = range;
  if (allDay) {
    return {
      start: utcMidnight(fromDay),
      end: Math.max(utcMidnight(fromDay), utcMidnight(toDay || fromDay)) + dayMs,
      allDay,
    };
  }
  const start = Number(parseDayTime(fromDay, fromTime));
  return { start, end: Math.max(start, Number(parseDayTime(toDay, toTime))), allDay };
}

/**
 * The times to save for an edited event. An untouched range keeps the event's own: the form can't
 * tell the two 02:30 of an autumn clock change apart, and it has no seconds.
 */
export function editedEventTimes(
  event: { begin: number; end: number; allDay: boolean },
  range: OccurRange,
): EventTimes {
  const edited = rangeToDeviceEvent(range);
  const shown = rangeToDeviceEvent(deviceEventToRange(event));
  const isUntouched = edited.start === shown.start && edited.end === shown.end;
  if (!isUntouched || edited.allDay || event.allDay) return edited;
  return { start: event.begin, end: event.end, allDay: false };
}
