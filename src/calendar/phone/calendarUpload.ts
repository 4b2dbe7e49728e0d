/*
 * Shapes the phone's calendars and events into the payload of an upload. The sync takes the time
 * window from here, lists the events within it, then hands calendars, events and consent back to
 * be joined into one upload per consented calendar.
 */
import type { DeviceCalendarInfo, DeviceEvent } from "../../native/deviceCalendar";
import type { DeviceCalendarUpload, UploadedEvent } from "../../sync/calls/deviceCalendars";
import { startOfDay } from "../../utils/calendarDays";
import { isWritable } from "./calendars";
import { dayMs, maxEventDescriptionLength, maxEventLocationLength } from "./eventFields";
import type { CalendarChoices } from "./storedSettings";

const maxEventsPerCalendar = 5000;

/** A month back and a year ahead. */
export function calendarWindow() {
  const today = startOfDay().getTime();
  return { from: today - 31 * dayMs, to: today + 366 * dayMs };
}

/**
 * A missing end, or one before the start, becomes the start. The truncation flag looks at the full
 * text: 2001 characters send 2000 and set it, exactly 2000 leave it unset.
 */
function uploadedEvent(event: DeviceEvent): UploadedEvent {
  const { start, end, location, description } = event;
  return {
    eventKey: String(event.id),
    title: event.title ?? "",
    start,
    end: Number.isFinite(end) ? Math.max(start, end) : start,
    allDay: Boolean(event.allDay),
    recurring: Boolean(event.recurring),
    location: location?.slice(0, maxEventLocationLength) || null,
    description: description?.slice(0, maxEventDescriptionLength) || null,
    descriptionTruncated: (description?.length ?? 0) > maxEventDescriptionLength,
  };
}

export function buildCalendarUpload(
  calendars: readonly DeviceCalendarInfo[],
  events: readonly DeviceEvent[],
  consent: CalendarChoices,
): DeviceCalendarUpload[] {
  // Events without a finite start are dropped before the cap, so they take none of its 5000
  // places. The cap keeps the first ones in the order given.
  return calendars
    .filter(({ id }) => consent[id])
    .map((calendar) => ({
      calendarKey: String(calendar.id),
      title: calendar.title || null,
      color: calendar.color || null,
      writable: isWritable(calendar),
      events: events
        .filter(({ calendarId, start }) => calendarId === calendar.id && Number.isFinite(start))
        .slice(0, maxEventsPerCalendar)
        .map(uploadedEvent),
    }));
}
