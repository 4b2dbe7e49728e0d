import type {
  CalendarPermission,
  CalendarPermissions,
  DeviceCalendarInfo,
  DeviceCalendarPlugin,
  DeviceEvent,
  EventTarget,
} from "../src/native/deviceCalendar";

type Method = keyof DeviceCalendarPlugin;

const dayMs = 86_400_000;

/** The plugin "DeviceCalendar" over calendars and occurrences in memory. */
export function phoneCalendars(calendars: DeviceCalendarInfo[] = [], events: DeviceEvent[] = []) {
  const interruptions = new Map<string, (() => unknown)[]>();
  const phone = {
    calendars,
    /** One record for each occurrence. */
    events: structuredClone(events),
    permissions: { calendar: "prompt", calendarWrite: "prompt" } as CalendarPermissions,
    /** What the user answers in the permission dialog. */
    answer: "granted" as CalendarPermission,
    calls: [] as { method: string; options: unknown }[],
    callsOf: (method: Method) =>
      phone.calls.filter((call) => call.method === method).map(({ options }) => options),
    /** Runs before the next call of the method, and can delay it. */
    beforeNext(method: Method, step: () => unknown) {
      interruptions.set(method, [...(interruptions.get(method) ?? []), step]);
    },
    failNext: (method: Method) => phone.beforeNext(method, () => refuse(`${method} failed`)),
    /** Holds the next call until the returned function is called. */
    holdNext(method: Method): () => void {
      let release = () => {};
      const released = new Promise<void>((resolve) => {
        release = resolve;
      });
      phone.beforeNext(method, () => released);
      return release;
    },
  };
  let lastId = 1000;

  function refuse(reason: string): never {
    throw new Error(reason);
  }
  function readable() {
    return phone.permissions.calendar === "granted" ? phone : refuse("No read permission");
  }
  function checkWrite(calendarId: string): void {
    const { calendar, calendarWrite = calendar } = phone.permissions;
    if (calendarWrite !== "granted") refuse("No write permission");
    const target = readable().calendars.find(({ id }) => id === calendarId);
    if (!target || target.writable === false) refuse("No such writable calendar");
  }
  function occurrence(id: string, begin: number): DeviceEvent {
    const event = readable().events.find((each) => each.id === id && each.start === begin);
    return event ?? refuse("No such occurrence");
  }
  function writableSpan({ id, begin, span }: EventTarget): DeviceEvent[] {
    checkWrite(occurrence(id, begin).calendarId);
    return phone.events.filter(
      (event) =>
        event.id === id &&
        (span === "all" || (span === "following" ? event.start >= begin : event.start === begin)),
    );
  }
  const meets = ({ start, end }: DeviceEvent, from: number, to: number) =>
    start < to && (end > from || start >= from);

  const plugin: DeviceCalendarPlugin = {
    checkPermissions: async () => ({ ...phone.permissions }),
    async requestPermissions(options) {
      for (const name of options?.permissions ?? ["calendar" as const]) {
        if (phone.permissions[name] !== "granted") phone.permissions[name] = phone.answer;
      }
      return { ...phone.permissions };
    },
    listCalendars: async () => ({ result: readable().calendars }),
    listEventsInRange: async ({ from, to, calendarIds, details }) => ({
      result: readable()
        .events.filter((event) => calendarIds.includes(event.calendarId) && meets(event, from, to))
        .sort((a, b) => a.start - b.start)
        .map(({ location, description, ...event }) =>
          details ? { ...event, location, description } : event,
        ),
    }),
    async countEvents({ from, to }) {
      const calendarIds = new Set(readable().events.map(({ calendarId }) => calendarId));
      const counts = [...calendarIds].map((id) => {
        const own = phone.events.filter(({ calendarId }) => calendarId === id);
        const inRange = own.filter((event) => meets(event, from, to)).length;
        return [id, { total: own.length, inRange }] as const;
      });
      return { result: Object.fromEntries(counts) };
    },
    async getEvent({ id, begin }) {
      const { title, location, description } = occurrence(id, begin);
      return { title, location, description };
    },
    async saveEvent(saved) {
      const { title, start, end, allDay, location, description } = saved;
      if (allDay && (start % dayMs || end % dayMs || end <= start)) refuse("Not whole UTC days");
      const values = { title, start, end, allDay, location, description };
      if ("calendarId" in saved) {
        const { calendarId } = saved;
        checkWrite(calendarId);
        phone.events.push({ id: String(++lastId), calendarId, recurring: false, ...values });
        return;
      }
      for (const event of writableSpan(saved)) {
        const moved = event.start + start - saved.begin;
        Object.assign(event, values, { start: moved, end: moved + end - start });
      }
    },
    async deleteEvent(target) {
      const gone = writableSpan(target);
      phone.events = phone.events.filter((event) => !gone.includes(event));
    },
    async openSettings() {},
  };

  const DeviceCalendar = Object.fromEntries(
    Object.entries(plugin).map(([method, answer]) => [
      method,
      async (options: unknown) => {
        phone.calls.push({ method, options });
        await interruptions.get(method)?.shift()?.();
        return answer(options);
      },
    ]),
  );
  return Object.assign(phone, { plugins: { DeviceCalendar } });
}
