/*
 * Gives the event form one set of operations with two implementations behind it. The phone's asks
 * for write permission, writes to the device and then raises the revision; the web's sends each
 * edit to the server, where it waits for the phone. The platform is checked each time an editor is
 * asked for. The web side remembers the edit last sent, so that a repeated attempt is recognised
 * as the same change.
 */
import {
  deviceCalendar,
  type EventSpan,
  type EventTexts,
  type EventTimes,
} from "../../native/deviceCalendar";
import { isNativeApp } from "../../native/platform";
import { newClientId } from "../../state/ids";
import {
  type DeviceCalendarEdit,
  getDeviceCalendarEvents,
  queueDeviceCalendarChange,
  type SavedValues,
} from "../../sync/calls/deviceCalendars";
import { saveOnPhone } from "./applyWebChanges";
import { isWritable, type PhoneCalendar, readCalendarSettings } from "./calendars";
import type { DeviceEventRef } from "./deviceEntries";
import { DeviceCalendarPermissionError, ensureWritePermission } from "./permissions";
import { raiseRevision } from "./revision";

export type EventValues = EventTimes & EventTexts;

/** On the phone the writes and `writableCalendars` may throw `DeviceCalendarPermissionError`. */
interface DeviceEventEditor {
  /**
   * The phone looks the texts up by event and occurrence, as its rows don't carry them; on the web
   * they are already in the row.
   */
  readEvent(event: DeviceEventRef): Promise<Partial<EventTexts>>;
  writableCalendars(): Promise<PhoneCalendar[]>;
  createEvent(calendarId: string, values: EventValues): Promise<void>;
  saveEvent(event: DeviceEventRef, span: EventSpan, values: SavedValues): Promise<void>;
  deleteEvent(event: DeviceEventRef, span: EventSpan): Promise<void>;
}

async function requireWritePermission(): Promise<void> {
  if (!(await ensureWritePermission())) throw new DeviceCalendarPermissionError();
}

/**
 * The order matters: without permission nothing is written, and a write that throws leaves the
 * revision as it was.
 */
async function writeOnPhone(write: () => Promise<void>): Promise<void> {
  await requireWritePermission();
  await write();
  raiseRevision();
}

const phoneEditor: DeviceEventEditor = {
  readEvent: ({ eventId: id, begin }) => deviceCalendar.getEvent({ id, begin }),
  async writableCalendars() {
    await requireWritePermission();
    return (await readCalendarSettings()).filter(isWritable);
  },
  createEvent: (calendarId, values) =>
    writeOnPhone(() => deviceCalendar.saveEvent({ calendarId, ...values })),
  saveEvent: ({ eventId: eventKey, calendarId: calendarKey, begin }, span, values) =>
    writeOnPhone(() => saveOnPhone({ calendarKey, eventKey, begin, span, ...values })),
  deleteEvent: ({ eventId: id, begin }, span) =>
    writeOnPhone(() => deviceCalendar.deleteEvent({ id, begin, span })),
};

/** The last edit without an answer. It may have arrived: saved again, it keeps its key. */
let unanswered = { edit: "", changeKey: "" };

async function queueWebCalendarChange(change: DeviceCalendarEdit): Promise<void> {
  // The serialized edit serves as its identity. Saving the title "A" again after a failure reuses
  // the key, while changing it to "B" first makes a new one.
  const edit = JSON.stringify(change);
  if (edit !== unanswered.edit) unanswered = { edit, changeKey: newClientId("dc") };
  await queueDeviceCalendarChange({ changeKey: unanswered.changeKey, ...change });
  // Reached only after success, so making an equal edit later on purpose gets a new key. A throw
  // above skips this and keeps the key for the retry.
  unanswered = { edit: "", changeKey: "" };
  raiseRevision();
}

function webTarget({ serverCalendarId, eventId, begin }: DeviceEventRef, span: EventSpan) {
  // Needs an event from the server's copy: without `serverCalendarId` the number would be NaN.
  return { deviceCalendarId: Number(serverCalendarId), eventKey: eventId, begin, span };
}

const webEditor: DeviceEventEditor = {
  readEvent: async ({ location, description }) => ({ location, description }),
  async writableCalendars() {
    const { calendars } = await getDeviceCalendarEvents();
    // The phone's choices aren't known here, so each calendar counts as visible and none as
    // default. `pickDefaultCalendar` then settles on the first.
    return calendars
      .filter(({ writable }) => writable)
      .map(({ id, title }) => ({ id: String(id), title, isVisible: true, isDefault: false }));
  },
  // Turns back into a number the id that `writableCalendars` made a string.
  createEvent: (calendarId, values) =>
    queueWebCalendarChange({ kind: "create", deviceCalendarId: Number(calendarId), ...values }),
  saveEvent: (event, span, values) =>
    queueWebCalendarChange({ kind: "save", ...webTarget(event, span), ...values }),
  deleteEvent: (event, span) =>
    queueWebCalendarChange({ kind: "delete", ...webTarget(event, span) }),
};

/** Writes to the phone's calendars, or on the web queues the change for the phone. */
export const deviceEventEditor = () => (isNativeApp() ? phoneEditor : webEditor);
