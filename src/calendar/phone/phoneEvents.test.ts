/*
 * Checks how phone events become rows, form ranges and uploads, and how tasks move into the
 * phone's calendar. Events come from one small builder, and nearly everything is tested by calling
 * functions directly. Only the last test starts an account, whose stubbed answers decide which
 * save fails. Times written without an offset are read in the local zone, so expectations are
 * local texts or times parsed the same way.
 */
import { describe, expect, it, vi } from "vitest";
import { listOperations } from "../../lists/listOperations";
import type { DeviceEvent } from "../../native/deviceCalendar";
import type { ListItem, ShoppingList } from "../../state/types";
import { startAccount, tree } from "../../sync/testAccount";
import { toLocalDateTimeInput } from "../../utils/localTime";
import { isHolidayCalendar, pickDefaultCalendar } from "./calendars";
import { buildCalendarUpload } from "./calendarUpload";
import { deviceEventsToEntries } from "./deviceEntries";
import { deviceEventToRange, editedEventTimes, rangeToDeviceEvent } from "./eventFields";
import { calendarTasksToMove, moveCalendarTasks } from "./moveTasks";

/**
 * A text that can't be parsed gives NaN, which is how a case leaves a time out. `fields` come last
 * and so override the defaults.
 */
const event = (from: string, to: string, fields: Partial<DeviceEvent> = {}): DeviceEvent => ({
  id: "e",
  calendarId: "c",
  start: Date.parse(from),
  end: Date.parse(to),
  // A date without a time is parsed as UTC, as the phone counts whole days.
  allDay: !from.includes("T"),
  recurring: false,
  ...fields,
});

describe("rows", () => {
  // `occurAt` is a UTC text, so it is turned into local time before comparing.
  const starts = (shown: DeviceEvent) =>
    deviceEventsToEntries([shown], [{ id: "c" }]).map((row) => toLocalDateTimeInput(row.occurAt));

  // European clocks go forward on 29 March 2026. Adding 24 hours to that local midnight would give
  // 01:00 on the 30th, while counting UTC days keeps both rows at midnight. The timed event
  // crosses midnight and still has one row; an event without a start or with an unlisted calendar
  // has none.
  it.each([
    [event("2026-03-29", "2026-03-31"), ["2026-03-29T00:00", "2026-03-30T00:00"]],
    [event("2026-03-01", ""), ["2026-03-01T00:00"]],
    [event("2026-03-01T22:00", "2026-03-02T02:00"), ["2026-03-01T22:00"]],
    [event("", ""), []],
    [event("2026-03-01", "2026-03-02", { calendarId: "gone" }), []],
  ])("start on the event's days (%#)", (shown, expected) => {
    expect(starts(shown)).toEqual(expected);
  });

  // From 1 January to 1 April 2026 there are 90 days, so the last 30 get no row.
  it("end after 60 days", () => expect(starts(event("2026-01-01", "2026-04-01"))).toHaveLength(60));
});

describe("the form's range", () => {
  it("shows the last day of an all-day event, and saves the day after it", () => {
    // The stored end is the midnight after the last day. The form therefore shows the 26th as the
    // 25th, and saving adds the day back, so the round trip changes nothing.
    const { start, end } = event("2026-10-24", "2026-10-26");
    const range = deviceEventToRange({ begin: start, end, allDay: true });
    expect(range).toMatchObject({ fromDay: "2026-10-24", toDay: "2026-10-25" });
    expect(rangeToDeviceEvent(range)).toEqual({ start, end, allDay: true });
  });

  it("keeps the second 02:30 of a clock change while it is untouched", () => {
    // Central European clocks go back on this day, so 02:30 comes twice there, and the +01:00
    // offset picks the second. The form's text has no offset, so the exact time survives only if
    // the event's own is kept.
    const { start, end } = event("2026-10-25T02:30+01:00", "2026-10-25T04:00");
    const stored = { begin: start, end, allDay: false };
    const range = deviceEventToRange(stored);
    expect(editedEventTimes(stored, range)).toEqual({ start, end, allDay: false });
    // One changed field is enough to make the range count as edited. The start moves to 05:00,
    // past the 04:00 end, which is raised to match, so both come out equal.
    const late = editedEventTimes(stored, { ...range, fromTime: "05:00" });
    expect([late.start, late.end]).toEqual(Array(2).fill(Date.parse("2026-10-25T05:00")));
  });
});

it("bounds an upload", () => {
  // Only the first description is over the limit, by one character, which tests both sides of the
  // truncation flag.
  const events = Array.from({ length: 6000 }, (_, n) =>
    event("2026-03-01T10:00", "", { description: "x".repeat(n === 0 ? 2001 : 2000) }),
  );
  const [upload] = buildCalendarUpload([{ id: "c" }], events, { c: true, gone: true });
  expect(upload?.events).toHaveLength(5000);
  expect(upload?.events.slice(0, 2).map((sent) => sent.descriptionTruncated)).toEqual([
    true,
    false,
  ]);
  // These events have no usable end, so the upload repeats the start.
  expect(upload?.events[0]).toMatchObject({ end: events[0]?.start, description: "x".repeat(2000) });
});

it("tells holiday calendars by their title", () => {
  // "Svatby", weddings, begins much like "svátky" but has no "svatk" or "svátk" in it, so it must
  // not match.
  const titles = ["Státní svátky", "Feiertage", "Svatby"];
  expect(titles.map((title) => isHolidayCalendar({ id: "", title }))).toEqual([true, true, false]);
});

it("takes the chosen calendar for new events, else a visible one", () => {
  // The primary calendar `a` is hidden, so being primary and first doesn't help it: with no choice
  // made, `b` wins as the first visible one. A chosen `c` wins even though `b` comes before it.
  const calendars = (defaultId: string) =>
    ["a", "b", "c"].map((id) => ({
      id,
      isPrimary: id === "a",
      isVisible: id !== "a",
      isDefault: id === defaultId,
    }));
  expect(pickDefaultCalendar(calendars(""))?.id).toBe("b");
  expect(pickDefaultCalendar(calendars("c"))?.id).toBe("c");
});

describe("moving tasks", () => {
  const task = (id: string, fields: Partial<ListItem> = {}): ListItem => ({
    id,
    name: id,
    checked: false,
    occurAt: "2026-03-05T09:00:00Z",
    ...fields,
  });
  const list = (items: ListItem[], fields: Partial<ShoppingList> = {}) =>
    ({ id: "month", name: "Kalendář", source: "calendar", items, ...fields }) as ShoppingList;
  // A function, so that it reads the lists as they are after the moves.
  const namesLeft = () => tree().lists[0]?.items.map(({ name }) => name);

  it("offers only the user's own plain, dated tasks", () => {
    // Each rejected task fails for its own reason: `parent` has a sub-item, `child` is one, "?"
    // isn't a date, and the other three sit in a list that is locked, shared by someone else or
    // not a calendar.
    const offered = calendarTasksToMove([
      list([
        task("plain"),
        task("parent"),
        task("child", { parentId: "parent" }),
        task("undated", { occurAt: "?" }),
      ]),
      list([task("locked")], { locked: true }),
      list([task("shared")], { sharedBy: "Tomáš" }),
      list([task("shopping")], { source: undefined }),
    ]);
    expect(offered.map(({ id }) => id)).toEqual(["plain"]);
  });

  it("moves each as it is by then, and stops at a failure", async () => {
    const saved = vi.fn();
    startAccount({ lists: [list(["a", "b", "c", "d"].map((id) => task(id)))] }, [], (_, body) => {
      // The call is recorded before the answer is chosen, so the first save sees a count of 1 and
      // passes, and later ones get a 503.
      saved(body.model);
      return saved.mock.calls.length > 1 ? 503 : undefined;
    });
    // Taken before the two edits below, so the move starts from outdated tasks: `a` is gone by
    // then and `b` has another name.
    const tasks = calendarTasksToMove(tree().lists);
    listOperations.removeItem("month", "a", { undoable: false });
    listOperations.updateItem("month", "b", { name: "Zubař" });

    // `a` is skipped, `b` is saved under its new name, and `c` fails. As one was already moved,
    // the result is 1 and no error.
    expect(await moveCalendarTasks(tasks, "7")).toBe(1);
    expect(saved.mock.calls[0]?.[0]).toMatchObject({ title: "Zubař", deviceCalendarId: 7 });
    // On the second run `a` and `b` are both gone and `c` fails with nothing moved, so this time
    // the error comes through. `c` and `d` stay in the list, since neither was saved.
    await expect(moveCalendarTasks(tasks, "7")).rejects.toThrow();
    expect(namesLeft()).toEqual(["c", "d"]);
  });
});
