import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { createBackend } from "../../../local-server/backend";
import { addAccount } from "../../../local-server/records/accounts";
import { phoneCalendars } from "../../../tests/phoneCalendars";
import { authSubjectAtom } from "../../auth/session";
import type { EventSpan } from "../../native/deviceCalendar";
import { appStore } from "../../state/appState";
import { toastAtom } from "../../state/toast";
import { getDeviceCalendarEvents } from "../../sync/calls/deviceCalendars";
import { startAccount } from "../../sync/testAccount";
import {
  canTurnOffWebConsent,
  restoreDeviceCalendarUpload,
  revokeDeviceCalendarUpload,
  syncDeviceCalendarUpload as sync,
} from "./calendarSync";
import { serverEventsToEntries } from "./deviceEntries";
import { deviceEventEditor } from "./eventEditor";
import { readWebConsent, updateWebConsent } from "./storedSettings";

let phone: ReturnType<typeof phoneCalendars>;
let backend: ReturnType<typeof createBackend>;
let failing: string | null;
/** Carried out, but the answer doesn't arrive. */
let losing: string | null;
const stored = new Map<string, string>();

vi.mock("../../native/deviceCalendar", () => ({
  deviceCalendar: new Proxy({}, { get: (_, name: string) => phone.plugins.DeviceCalendar[name] }),
}));
vi.mock("../../native/keyValueStore", async (original) => ({
  ...(await original<object>()),
  strictNativeStorage: {
    get: async (key: string) => stored.get(key) ?? null,
    set: async (key: string, value: string) => void stored.set(key, value),
    remove: async (key: string) => void stored.delete(key),
  },
}));

const hour = 3_600_000;
const week = 168 * hour;
const first = Math.floor(Date.now() / hour) * hour;

beforeEach(() => {
  stored.clear();
  failing = losing = null;
  phone = phoneCalendars(
    [{ id: "home" }, { id: "work" }, { id: "feasts", writable: false }],
    [0, 1, 2].map((n) => ({
      id: "swim",
      calendarId: "home",
      title: "Plavání",
      location: "Bazén",
      description: "Ručník",
      start: first + n * week,
      end: first + n * week + hour,
      allDay: false,
      recurring: true,
    })),
  );
  phone.permissions = { calendar: "granted" };
  backend = createBackend();
  for (const userId of ["u1", "u2"]) {
    addAccount(backend.db, { userId, name: userId, email: `${userId}@example.cz` });
  }
  startAccount({}, [], (operation, body) => {
    if (operation === failing) return 503;
    const userId = String(appStore.get(authSubjectAtom));
    const reply = backend.call({ userId }, `/api/device-calendars/${operation}`, body);
    if (operation === losing) return 504;
    return reply.status < 300 ? (reply.body as object | undefined) : reply.status;
  });
});
afterEach(() => backend.close());

// In this environment the editor is the web's.
const web = deviceEventEditor();
const consent = (id: string, on = true) => updateWebConsent((map) => ({ ...map, [id]: on }));
const copy = getDeviceCalendarEvents;
const webRows = async () => serverEventsToEntries(await copy());
const phoneTitles = () => phone.events.map(({ title }) => title);

async function share(id = "home") {
  await consent(id);
  await sync();
}

async function editOnWeb(row: number, change: object, span: EventSpan = "this") {
  const { deviceEvent } = (await webRows())[row]!;
  const { begin, end } = deviceEvent;
  const unchanged = { title: null, location: null, description: null };
  const values = { ...unchanged, start: begin, end, allDay: false, ...change };
  await web.saveEvent(deviceEvent, span, values);
}

describe("the upload", () => {
  it("sends only consented calendars, and nothing without a consent", async () => {
    await sync();
    expect(phone.calls).toEqual([]);
    await share();
    expect((await copy()).calendars.map(({ events }) => events.length)).toEqual([3]);

    await consent("home", false);
    await sync();
    expect((await copy()).calendars).toEqual([]);
    expect(await readWebConsent()).toBeNull();
  });

  it("empties the copy once reading is denied", async () => {
    await share();
    phone.permissions = { calendar: "denied" };
    await sync();
    expect((await copy()).calendars).toEqual([]);
  });

  it("doesn't take the consent of a deleted calendar for the next one with its id", async () => {
    await consent("home");
    await share("work");
    const { calendars } = phone;
    phone.calendars = calendars.filter(({ id }) => id !== "work");
    await sync();
    phone.calendars = calendars;
    await sync();
    expect((await copy()).calendars).toHaveLength(1);
    expect(await readWebConsent()).toEqual({ home: true });
  });

  it("doesn't take one user's consent for another's", async () => {
    await share();
    appStore.set(authSubjectAtom, "u2");
    await sync();
    expect((await copy()).calendars).toEqual([]);
    expect(await consent("work")).toEqual({ work: true });
  });

  it.each([
    { before: true, after: false, calendars: 0 },
    { before: false, after: true, calendars: 1 },
  ])("follows a consent that turns $after during a run", async ({ before, after, calendars }) => {
    await consent("home", before);
    const release = phone.holdNext("checkPermissions");
    const running = sync();
    await vi.waitFor(() => expect(phone.calls).not.toEqual([]));
    await consent("home", after);
    const next = sync();
    expect(sync()).toBe(next);
    release();
    await Promise.all([running, next]);
    expect((await copy()).calendars).toHaveLength(calendars);
  });
});

describe("changes from the web", () => {
  beforeEach(() => share());

  it("show at once, then reach the phone, which keeps the texts they leave alone", async () => {
    const start = first + week + hour;
    await editOnWeb(1, { title: "Sauna", start, end: start + hour }, "following");
    expect((await webRows()).map(({ name, deviceEvent }) => [name, deviceEvent.begin])).toEqual([
      ["Plavání", first],
      ["Sauna", start],
      ["Sauna", first + 2 * week],
    ]);

    phone.events[1]!.location = "Nový bazén";
    await sync();
    expect(phone.events[2]).toMatchObject({ start: start + week, location: "Nový bazén" });
    expect((await copy()).changes).toEqual([]);
  });

  it("find the other weeks of a series that an earlier change has moved", async () => {
    const start = first + hour;
    await editOnWeb(0, { start, end: start + 2 * hour }, "all");
    await editOnWeb(1, { title: "Sauna" });
    await web.deleteEvent((await webRows())[2]!.deviceEvent, "this");
    await sync();
    expect(phone.events.map(({ title, start, end }) => [title, start, end])).toEqual([
      ["Plavání", start, start + 2 * hour],
      ["Sauna", start + week, start + week + 2 * hour],
    ]);
  });

  it("keep what the phone has changed since its last upload", async () => {
    phone.events = phone.events.slice(0, 1).map((event) => ({ ...event, recurring: false }));
    await sync();
    const moved = { title: "Sauna", start: first + hour, end: first + 3 * hour };
    Object.assign(phone.events[0]!, moved);
    await editOnWeb(0, { description: "Plavky" }, "all");
    await sync();
    expect(phone.events).toMatchObject([{ ...moved, description: "Plavky" }]);
  });

  it("can take back a note that is still waiting", async () => {
    await editOnWeb(0, { description: "Plavky" });
    await editOnWeb(0, { description: "Ručník" });
    await sync();
    expect(phone.events[0]?.description).toBe("Ručník");
  });

  it("wait for write permission, and keep the consent on meanwhile", async () => {
    await editOnWeb(0, { title: "Sauna" });
    phone.permissions.calendarWrite = "prompt";
    expect(await sync()).toEqual({ waiting: 1 });
    expect(phone.callsOf("requestPermissions")).toEqual([]);
    phone.answer = "denied";
    expect(await canTurnOffWebConsent("home")).toBe(false);
    expect(await canTurnOffWebConsent("work")).toBe(true);
  });

  it("survive a start without permission to read, which keeps the copy for them", async () => {
    await editOnWeb(0, { title: "Sauna" });
    phone.permissions = { calendar: "denied" };
    expect(await sync()).toEqual({ waiting: 1 });
    phone.permissions = { calendar: "granted" };
    await sync();
    expect(phoneTitles()[0]).toBe("Sauna");
  });

  it("are written once, also when their report fails", async () => {
    const [calendar] = await web.writableCalendars();
    const times = { start: first, end: first, allDay: false };
    await web.createEvent(calendar!.id, {
      title: "Zubař",
      location: "",
      description: "",
      ...times,
    });
    failing = "SyncDeviceCalendars";
    await expect(sync()).rejects.toThrow();
    failing = null;
    await sync();
    expect(phone.callsOf("saveEvent")).toHaveLength(1);
    expect(stored.has("zelvio_device_calendar_applied_changes")).toBe(false);
  });

  it("are queued once when the answer is lost and the user saves again", async () => {
    const [calendar] = await web.writableCalendars();
    const add = (title: string) => {
      const times = { start: first, end: first, allDay: false };
      return web.createEvent(calendar!.id, { title, location: "", description: "", ...times });
    };
    losing = "QueueDeviceCalendarChange";
    await expect(add("Zubař")).rejects.toThrow();
    losing = null;
    await add("Zubař");
    expect((await copy()).changes).toHaveLength(1);
    await add("Zubař");
    expect((await copy()).changes).toHaveLength(2);
  });

  it.each(["getEvent", "saveEvent"] as const)(
    "stay queued in order when %s fails",
    async (name) => {
      await editOnWeb(0, { title: "Sauna" });
      await editOnWeb(0, { title: "Pára" });
      phone.failNext(name);
      await sync();
      expect(phoneTitles()[0]).toBe("Plavání");
      expect((await copy()).changes).toHaveLength(2);
      await sync();
      expect(phone.events[0]).toMatchObject({ title: "Pára", description: "Ručník" });
    },
  );

  it("are given up after the third failure, with a toast", async () => {
    await editOnWeb(0, { title: "Sauna" });
    phone.events.shift();
    await sync();
    await sync();
    expect(appStore.get(toastAtom)).toBeNull();
    await sync();
    expect(appStore.get(toastAtom)?.text).toContain("se nepodařilo zapsat");
    expect((await copy()).changes).toEqual([]);
  });

  it("are refused for another user's calendar and for a read-only one", async () => {
    await share("feasts");
    const [home, feasts] = (await copy()).calendars;
    const { deviceEvent } = (await webRows())[0]!;
    const removeIn = (serverCalendarId?: number) =>
      web.deleteEvent({ ...deviceEvent, serverCalendarId }, "all");
    await expect(removeIn(feasts?.id)).rejects.toMatchObject({ status: 400 });
    appStore.set(authSubjectAtom, "u2");
    await expect(removeIn(home?.id)).rejects.toMatchObject({ status: 404 });
  });
});

describe("signing out", () => {
  beforeEach(() => share());

  it("waits for a run in progress, writes waiting changes, and removes the copy", async () => {
    const release = phone.holdNext("listCalendars");
    const running = sync();
    await vi.waitFor(() => expect(phone.callsOf("listCalendars")).toHaveLength(2));
    await web.deleteEvent((await webRows())[0]!.deviceEvent, "this");
    const revoking = revokeDeviceCalendarUpload();
    release();
    await Promise.all([running, revoking]);
    expect(phone.events).toHaveLength(2);
    expect((await copy()).calendars).toEqual([]);
    expect([...stored.keys()]).toEqual(["zelvio_device_calendar_device_key"]);
  });

  it("is undone when the user stays signed in", async () => {
    await revokeDeviceCalendarUpload();
    await restoreDeviceCalendarUpload();
    expect(await readWebConsent()).toEqual({ home: true });
    expect((await copy()).calendars).toHaveLength(1);
  });

  it("leaves the removal to the user's next run when the server is unreachable", async () => {
    failing = "SyncDeviceCalendars";
    await expect(revokeDeviceCalendarUpload()).rejects.toThrow();
    failing = null;
    await sync();
    expect((await copy()).calendars).toEqual([]);
  });
});
