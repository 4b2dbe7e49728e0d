/*
 * Turns calendar events into rows of the app's calendar. They come straight from the phone or from
 * the server's copy with waiting changes laid over it, and both are brought to one shape so that
 * the same function builds their rows. A timed event gives one row, an all-day one a row per day.
 * Rows of one event share a single reference, by which the editor later finds it.
 */
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import type { DeviceCalendarInfo, DeviceEvent } from "../../native/deviceCalendar";
import { deviceCalendarListId } from "../../state/listConstants";
import type { ServerCalendarCopy } from "../../sync/calls/deviceCalendars";
import { startOfDay } from "../../utils/calendarDays";
import { calendarSourceName, isHolidayCalendar, isWritable } from "./calendars";
import { dayMs, utcDayKey } from "./eventFields";
import { overlayPendingChanges } from "./pendingChanges";

/** What a row of the server's copy knows beside the event's times. */
interface ServerEventDetails {
  /**
   * The web's edits address the calendar by this number, as `calendarId` has a prefix there.
   * Events read from the phone lack it.
   */
  serverCalendarId: number;
  pending: boolean;
  created: boolean;
  location: string;
  description: string;
  descriptionTruncated: boolean;
}

export interface DeviceEventRef extends Partial<ServerEventDetails> {
  eventId: string;
  calendarId: string;
  /** As its row shows it. */
  title: string;
  /** The start of this occurrence, which identifies it within its series. */
  begin: number;
  /**
   * Equals `begin` when the event has no usable end. For an all-day event it is exclusive: the
   * midnight after the last day.
   */
  end: number;
  allDay: boolean;
  recurring: boolean;
  writable: boolean;
  holiday: boolean;
}

/** A timed phone event, or one day of an all-day one. */
export interface DeviceEntry extends CalendarEntry {
  deviceEvent: DeviceEventRef;
}

/**
 * A longer all-day event shows only its first 60 days.
 */
const maxDeviceEventOccurrences = 60;

/** All-day events are counted in UTC days; each lands on the same date in the local zone. */
function rowStarts({ start, end, allDay }: DeviceEvent): Date[] {
  if (!allDay) return [new Date(start)];
  const firstDay = Math.floor(start / dayMs);
  // The end is exclusive, so 29 to 31 March gives 2 days. A NaN end makes the difference NaN,
  // which `Math.max` would pass on, hence the `|| 1`. An end at or before the start also gives one
  // day.
  const days = Math.max(1, Math.ceil(end / dayMs) - firstDay || 1);
  return Array.from({ length: Math.min(days, maxDeviceEventOccurrences) }, (_, day) =>
    startOfDay(utcDayKey((firstDay + day) * dayMs)),
  );
}

function rowsOf(event: DeviceEvent, calendar: DeviceCalendarInfo, details?: ServerEventDetails) {
  // Without a finite start the date would be invalid, and `toISOString` throws on it.
  if (!Number.isFinite(event.start)) return [];
  const title = event.title || "Bez názvu";
  const deviceEvent: DeviceEventRef = {
    eventId: event.id,
    calendarId: calendar.id,
    title,
    begin: event.start,
    end: Number.isFinite(event.end) ? event.end : event.start,
    allDay: event.allDay,
    recurring: event.recurring,
    writable: isWritable(calendar),
    holiday: isHolidayCalendar(calendar),
    ...details,
  };
  // Occurrences of a series can share the event's id, so the row's id adds the start, and the
  // day's index tells the days of an all-day event apart.
  return rowStarts(event).map(
    (start, day): DeviceEntry => ({
      id: `device-${calendar.id}-${event.id}-${event.start}-${day}`,
      listId: deviceCalendarListId,
      listName: calendarSourceName(calendar),
      listEmoji: "📅",
      listColor: calendar.color || null,
      name: title,
      occurAt: start.toISOString(),
      checked: false,
      allDay: event.allDay,
      deviceEvent,
    }),
  );
}

export function deviceEventsToEntries(
  events: readonly DeviceEvent[],
  calendars: readonly DeviceCalendarInfo[],
): DeviceEntry[] {
  const calendarsById = new Map(calendars.map((calendar) => [calendar.id, calendar]));
  return events.flatMap((event) => {
    const calendar = calendarsById.get(event.calendarId);
    return calendar ? rowsOf(event, calendar) : [];
  });
}

export function serverEventsToEntries({ calendars, changes }: ServerCalendarCopy): DeviceEntry[] {
  return calendars.flatMap(({ id, title, color, writable, events }) => {
    // The prefix sets the server's calendar 7 apart from a phone calendar whose own id is 7.
    const calendar = { id: `srv-${id}`, title, color, writable };
    const ownChanges = changes.filter(({ deviceCalendarId }) => deviceCalendarId === id);
    // The changes go on before the rows are made, so a deleted event leaves none and a created one
    // gets its own.
    return overlayPendingChanges(events, ownChanges).flatMap(
      ({ eventKey, location, description, ...event }) =>
        rowsOf({ ...event, id: eventKey, calendarId: calendar.id }, calendar, {
          serverCalendarId: id,
          pending: Boolean(event.pending),
          created: Boolean(event.created),
          location: location ?? "",
          description: description ?? "",
          descriptionTruncated: event.descriptionTruncated,
        }),
    );
  });
}
