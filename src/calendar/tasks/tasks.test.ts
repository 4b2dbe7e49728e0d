/*
 * Checks how picks and drafts become list items, mostly through the real store state and the shown
 * toast. Each test starts from empty lists, and those that need existing ones call `startWith`
 * again. The last test covers the pure draft functions without adding anything.
 */
import { beforeEach, expect, it } from "vitest";
import { occurRangeForDay } from "../../lists/dates/occurRange";
import { formOfItem } from "../../lists/editor/itemForm";
import { listOf, startWith, toast } from "../../lists/testLists";
import { currentState } from "../../state/appState";
import { startOfDay } from "../../utils/calendarDays";
import { toLocalDateTimeInput } from "../../utils/localTime";
import { taskDraftAtTime, taskDraftInRange } from "./taskDraft";
import { calendarTasks } from "./useCalendarTasks";

/**
 * Without an hour the pick stands for the whole day and takes the time of the task.
 */
const slot = (key: string, hour: number | null = null) => ({ day: startOfDay(key), hour });
const lists = () => currentState().lists;
/**
 * Skips shared lists, so a foreign list with the same name cannot satisfy an expectation. The
 * result is undefined when the user has no such list.
 */
const items = (name: string) => lists().find((list) => list.name === name && !list.sharedBy)?.items;
const starts = (name: string) => items(name)?.map(({ occurAt }) => toLocalDateTimeInput(occurAt));
/**
 * Null means no fixed list, so added tasks go to the lists of their months.
 */
const { addTasks, copyTasks } = calendarTasks(null);
const april = "Kalendář duben 2026";

beforeEach(() => startWith([]));

it("puts each pick into the user's own list of its month", () => {
  startWith([listOf("foreign", [], { name: april, source: "calendar", sharedBy: "Petr" })]);
  // The April pick has hour 7, which beats 18:30. The May pick has none and gets 18:30.
  expect(
    addTasks([slot("2026-04-30", 7), slot("2026-05-02")], { name: " Běh ", time: "18:30" }),
  ).toBe(2);
  expect(toast()).toBe('Úkol „Běh" přidán na 2 dny do 2 košíků');
  addTasks([startOfDay("2026-04-01")], { name: "Apríl", time: "" });
  expect(toast()).toBe(`Úkol „Apríl" přidán do košíku „${april}"`);

  // The foreign list, the user's own April and May. The second call reused April instead of
  // creating another.
  expect(lists()).toHaveLength(3);
  expect(starts(april)).toEqual(["2026-04-30T07:00", "2026-04-01T00:00"]);
  expect(starts("Kalendář květen 2026")).toEqual(["2026-05-02T18:30"]);
});

it("makes one item for each moment, and counts days, not items", () => {
  // The whole-day pick takes 14:00 from the task and so equals the first pick. That leaves 14:00
  // and 16:00: two items on one day, and a toast without a day count.
  const picks = [slot("2026-04-02", 14), slot("2026-04-02"), slot("2026-04-02", 16)];
  expect(addTasks(picks, { name: "Lék", time: "14:00" })).toBe(2);
  expect(toast()).toBe(`Úkol „Lék" přidán do košíku „${april}"`);
});

it("keeps photos and the end only for a single pick", () => {
  // Both calls below get these fields, so only the number of picks can explain the different
  // results.
  const only = { photos: [{ id: "p" }], occurUntil: "2026-04-09T22:00:00.000Z", allDay: true };
  addTasks([slot("2026-04-02")], { name: "Výlet", time: "", ...only });
  addTasks([slot("2026-04-03"), slot("2026-04-04")], { name: "Výlet", time: "", ...only });
  const [single, ...several] = items(april) ?? [];
  expect(single).toMatchObject(only);
  expect(several.filter((item) => item.photos?.length || item.occurUntil || item.allDay)).toEqual(
    [],
  );
});

// A blank name stops before any toast. With the locked list `place` adds nothing and shows no
// success toast, so the only text is the refusal.
it.each([
  ["a blank name", " ", undefined],
  ["a locked list", "Běh", "Košík je zamčený"],
])("creates nothing for %s", (_, name, text) => {
  startWith([listOf("l", [], { name: april, source: "calendar", locked: true })]);
  expect(addTasks([slot("2026-04-02")], { name, time: "" })).toBe(0);
  expect(toast()).toBe(text);
});

it("copies into the list that the item came from", () => {
  startWith([listOf("Doma", [])]);
  const place = { addr: "Brno", lat: 49.2, lng: 16.6 };
  const template = { listId: "Doma", name: "Koš", category: "", qty: "", notes: "", color: null };
  // The first copy takes 19:00 from the template, the second its own hour 7. The empty category
  // becomes "ostatni".
  copyTasks([slot("2026-04-30"), slot("2026-05-02", 7)], { ...template, ...place, time: "19:00" });
  expect(starts("Doma")).toEqual(["2026-04-30T19:00", "2026-05-02T07:00"]);
  expect(items("Doma")?.[1]).toMatchObject({ category: "ostatni", ...place });
  expect(toast()).toBe('Úkol „Koš" zkopírován na 2 dny');
});

it("drafts only what the user has set", () => {
  // The expected end, 22:00 UTC, is midnight at UTC+2, one hour after the 23:00 start. The
  // expectation therefore depends on the time zone of the run.
  const range = occurRangeForDay(startOfDay("2026-04-02"), "23:00");
  expect(taskDraftInRange(formOfItem({ name: "Noční " }), range).draft).toEqual({
    name: "Noční",
    time: "23:00",
    occurUntil: "2026-04-02T22:00:00.000Z",
    allDay: false,
  });
  // A round trip: the draft becomes a form and must come back equal, with no default values added.
  const draft = {
    name: "Mouka",
    time: "",
    qty: "2,5 kg",
    remindEnabled: true,
    remindLeadMinutes: 10,
  };
  expect(taskDraftAtTime(formOfItem(draft), "")).toEqual(draft);
});
