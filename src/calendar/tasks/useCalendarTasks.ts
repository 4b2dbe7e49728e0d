/*
 * Turns picked days and hours into list items, for new tasks and for copies. Both operations
 * reduce the picks to distinct start moments, build the shared fields and pass them to `place`.
 * That function groups the starts by month, finds or creates the target list, adds the items and
 * shows one toast for the whole action.
 */
import { useMemo } from "react";
import { calendarListName } from "../../lists/dates/calendarEntry";
import { parseDayTime } from "../../lists/dates/occurRange";
import { listOperations } from "../../lists/listOperations";
import type { NewItem } from "../../lists/rules/addItems";
import { appStore } from "../../state/appState";
import type { CalendarCopyTemplate } from "../../state/interfaceAtoms";
import { calendarListEmoji, calendarSource } from "../../state/listConstants";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { listsAtom } from "../../state/listModel/listAtoms";
import { showToast } from "../../state/toast";
import { hourLabel } from "../../utils/calendarDays";
import { formatDayCount } from "../../utils/czechDayCounts";
import { toLocalDateInput } from "../../utils/localTime";
import type { CalendarSlot } from "./slots";
import type { CalendarTaskDraft } from "./taskDraft";

/**
 * A plain `Date` is a whole-day pick, the same as a slot whose hour is null.
 */
type Picks = readonly (CalendarSlot | Date)[];

/** A picked hour wins over the task's time. Picks that mean the same moment count once. */
function startsOf(picks: Picks, time: string): Date[] {
  const starts = picks.flatMap((pick) => {
    const { day, hour } = pick instanceof Date ? { day: pick, hour: null } : pick;
    // A day and time that cannot be parsed yields an empty array, which `flatMap` drops.
    return parseDayTime(toLocalDateInput(day), hour === null ? time : hourLabel(hour)) ?? [];
  });
  // A `Set` compares dates by identity, so duplicates are found by their milliseconds. Hour 14 and
  // a whole-day pick with the time 14:00 become one start.
  return [...new Set(starts.map(Number))].map((ms) => new Date(ms));
}

/** The user's own list of that month, created when it is first needed. */
function monthListId(name: string): string | null {
  const existing = appStore
    .get(listsAtom)
    .find((list) => list.source === calendarSource && list.name === name && !list.sharedBy);
  if (existing) return existing.id;
  const added = listOperations.addList({ name, emoji: calendarListEmoji, source: calendarSource });
  return added.ok ? added.id : null;
}

/**
 * Receives the starts that were really placed, so a list that refused its items is neither named
 * nor counted.
 */
function targetText(starts: readonly Date[]): string {
  const names = [...new Set(starts.map(calendarListName))];
  return names.length === 1 ? ` do košíku „${names[0]}"` : ` do ${names.length} košíků`;
}

/** One item for each start, in the given list or in the lists of their months. */
function place(fields: NewItem, starts: readonly Date[], listId: string | null, verb: string) {
  if (!fields.name) return 0;
  const placed: Date[] = [];
  // Runs once per month even with a fixed list, which then gets a separate `addItems` call for
  // each month.
  for (const month of new Set(starts.map(calendarListName))) {
    const target = listId ?? monthListId(month);
    // Without a target the loop ends, but items of earlier months stay. A refused `addItems` below
    // skips only its own month.
    if (!target) break;
    const inMonth = starts.filter((start) => calendarListName(start) === month);
    const items = inMonth.map((start) => ({ ...fields, occurAt: start.toISOString() }));
    if (listOperations.addItems(target, items).ok) placed.push(...inMonth);
  }
  if (!placed.length) return 0;

  // Counts days, not items: 14:00 and 16:00 on one day give 1, and the toast then omits the count.
  const days = new Set(placed.map(toLocalDateInput)).size;
  const onDays = days > 1 ? ` na ${formatDayCount(days)}` : "";
  showToast(`Úkol „${fields.name}" ${verb}${onDays}${listId ? "" : targetText(placed)}`);
  return placed.length;
}

/** Both operations return the number of items created. */
export function calendarTasks(listId: string | null) {
  return {
    addTasks(picks: Picks, draft: CalendarTaskDraft): number {
      // These fields are taken out of `extras` so that they do not reach every item. The time is
      // already contained in the starts.
      const { name, time, photos, occurUntil, allDay, ...extras } = draft;
      const starts = startsOf(picks, time);
      // The single-start test follows the removal of duplicates, so two picks of the same moment
      // still keep photos and the end. An enabled countdown gets the current moment as its
      // beginning.
      const fields: NewItem = {
        ...extras,
        name: name.trim(),
        ...(extras.countdownEnabled && { countdownEnabledAt: new Date().toISOString() }),
        ...(starts.length === 1 && {
          ...(photos?.length && { photos }),
          ...(occurUntil && { occurUntil }),
          ...(allDay && { allDay }),
        }),
      };
      return place(fields, starts, listId, "přidán");
    },

    // Copies only the fields named here. Coordinates go in as a pair or not at all, and the
    // address goes with them.
    copyTasks(picks: Picks, template: CalendarCopyTemplate): number {
      const { notes, addr, lat, lng, color } = template;
      const fields: NewItem = {
        name: template.name.trim(),
        category: template.category || otherCategory,
        qty: template.qty,
        ...(notes && { notes }),
        ...(lat !== null && lng !== null && { addr, lat, lng }),
        ...(color !== null && { color }),
      };
      const starts = startsOf(picks, template.time);
      // The template's own list comes first, then the list of the hook. With neither, the copies
      // go to the lists of their months.
      return place(fields, starts, template.listId || listId, "zkopírován");
    },
  };
}

export function useCalendarTasks(listId: string | null = null) {
  // Keeps the same operations object between renders until `listId` changes, so it can serve as a
  // dependency.
  return useMemo(() => calendarTasks(listId), [listId]);
}
