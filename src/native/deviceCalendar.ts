import { registerPlugin } from "@capacitor/core";

export type CalendarPermission = "granted" | "denied" | "prompt" | "prompt-with-rationale";

export interface CalendarPermissions {
  calendar: CalendarPermission;
  /** When missing, `calendar` covers both reading and writing. */
  calendarWrite?: CalendarPermission;
}

export interface DeviceCalendarInfo {
  id: string;
  title?: string | null;
  color?: string | null;
  /** A missing value counts as writable. */
  writable?: boolean;
  isPrimary?: boolean;
  holiday?: boolean;
}

/** In ms. An all-day event runs from 00:00 UTC of its first day to 00:00 UTC after its last. */
export interface EventTimes {
  start: number;
  end: number;
  allDay: boolean;
}

export interface EventTexts {
  title: string;
  location: string;
  description: string;
}

/** One occurrence. Those of a recurring event share their `id`. */
export interface DeviceEvent extends EventTimes, Partial<EventTexts> {
  id: string;
  calendarId: string;
  recurring: boolean;
}

export type EventSpan = "this" | "following" | "all";

/** The occurrence that starts at `begin`, and how much of its series a change covers. */
export interface EventTarget {
  id: string;
  begin: number;
  span: EventSpan;
}

/** Every field is written, so an empty string clears it. */
export type EventToSave = EventTimes & EventTexts & (EventTarget | { calendarId: string });

export type EventCounts = Record<string, { total: number; inRange: number }>;

interface TimeRange {
  from: number;
  to: number;
}

export interface DeviceCalendarPlugin {
  checkPermissions(): Promise<CalendarPermissions>;
  requestPermissions(options?: {
    permissions: (keyof CalendarPermissions)[];
  }): Promise<CalendarPermissions>;
  listCalendars(): Promise<{ result: DeviceCalendarInfo[] }>;
  /** Place and note come only with `details`. */
  listEventsInRange(
    options: TimeRange & { calendarIds: string[]; details?: boolean },
  ): Promise<{ result: DeviceEvent[] }>;
  countEvents(options: TimeRange): Promise<{ result: EventCounts }>;
  getEvent(options: { id: string; begin: number }): Promise<Partial<EventTexts>>;
  saveEvent(event: EventToSave): Promise<void>;
  deleteEvent(target: EventTarget): Promise<void>;
  /** Opens the system's settings page of the app. */
  openSettings(): Promise<void>;
}

/** The phone's own calendars. In a browser every call rejects. */
export const deviceCalendar = registerPlugin<DeviceCalendarPlugin>("DeviceCalendar");
