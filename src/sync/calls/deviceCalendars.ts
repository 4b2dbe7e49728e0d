import type { EventSpan, EventTimes } from "../../native/deviceCalendar";
import { api } from "../api";

export interface UploadedEvent extends EventTimes {
  eventKey: string;
  title: string;
  recurring: boolean;
  location: string | null;
  description: string | null;
  descriptionTruncated: boolean;
}

interface CalendarCopy {
  title: string | null;
  color: string | null;
  writable: boolean;
  events: UploadedEvent[];
}

export interface DeviceCalendarUpload extends CalendarCopy {
  /** The phone's id of the calendar. */
  calendarKey: string;
}

export interface ServerDeviceCalendar extends CalendarCopy {
  id: number;
  /** ISO time of the phone's last upload. */
  syncedAt: string;
}

export interface ChangeTarget {
  eventKey: string;
  begin: number;
  span: EventSpan;
}

interface ChangeValues extends EventTimes {
  title: string;
  location: string | null;
  description: string | null;
}

/** A null text means that the phone keeps its own. */
export type SavedValues = Omit<ChangeValues, "title"> & { title: string | null };

export type DeviceCalendarEdit = { deviceCalendarId: number } & (
  | ({ kind: "create" } & ChangeValues)
  | ({ kind: "save" } & ChangeTarget & SavedValues)
  | ({ kind: "delete" } & ChangeTarget)
);

/** An edit made on the web that waits for the phone. */
export type DeviceCalendarChange = DeviceCalendarEdit & { changeKey: string };

export type ChangeForPhone = DeviceCalendarChange & { calendarKey: string };

export interface ServerCalendarCopy {
  calendars: ServerDeviceCalendar[];
  changes: DeviceCalendarChange[];
}

const call = (operation: string, body: object) =>
  api.post(`/api/device-calendars/${operation}`, body);

/** Replaces this phone's copy on the server; no calendars remove it. */
export async function syncDeviceCalendars(model: {
  deviceKey: string;
  calendars: DeviceCalendarUpload[];
  handledChangeKeys: string[];
}): Promise<void> {
  await call("SyncDeviceCalendars", { model });
}

export async function getDeviceCalendarChanges(deviceKey: string): Promise<ChangeForPhone[]> {
  const reply = await call("GetDeviceCalendarChanges", { deviceKey });
  return (reply as { changes?: ChangeForPhone[] } | null)?.changes ?? [];
}

/** The copies of all the user's phones, with the waiting changes not laid over. */
export async function getDeviceCalendarEvents(): Promise<ServerCalendarCopy> {
  const reply = (await call("GetDeviceCalendarEvents", {})) as Partial<ServerCalendarCopy> | null;
  return { calendars: reply?.calendars ?? [], changes: reply?.changes ?? [] };
}

export async function queueDeviceCalendarChange(model: DeviceCalendarChange): Promise<void> {
  await call("QueueDeviceCalendarChange", { model });
}
