import { colorHex } from "../../state/colors";
import type { ColorValue, ListItem, ShoppingList } from "../../state/types";
import { dayKey } from "../../utils/calendarDays";
import { monthNames } from "../../utils/czechNames";
import { foldSearchText } from "../../utils/foldSearchText";
import { toDate } from "../../utils/toDate";
import { entryLastDay } from "./entrySpans";

/**
 * One row of a calendar view: a dated list item, a day of a phone event, or a day of the cycle. The
 * last two extend this type in their own features. `listId` and `id` identify a row together.
 */
export interface CalendarEntry extends ListItem {
  occurAt: string;
  listId: string;
  listName: string;
  listEmoji?: string;
  listColor: ColorValue | null;
}

export function entryColor({ listColor }: Pick<CalendarEntry, "listColor">): string {
  return colorHex(listColor);
}

/** "Kalendář březen 2026": the list that takes the calendar's new tasks of a month. */
export function calendarListName(date: Date): string {
  return `Kalendář ${monthNames[date.getMonth()]} ${date.getFullYear()}`;
}

function rowsOf(list: ShoppingList): CalendarEntry[] {
  const origin = { listId: list.id, listName: list.name, listEmoji: list.emoji };
  return list.items.flatMap((item) =>
    item.occurAt && !item.removedAt
      ? { ...item, ...origin, occurAt: item.occurAt, listColor: item.color || list.color || null }
      : [],
  );
}

/** Earliest first; an invalid start comes last. */
export function sortByStart<Entry extends { occurAt: string }>(entries: readonly Entry[]): Entry[] {
  return entries
    .map((entry) => ({ entry, time: toDate(entry.occurAt)?.getTime() ?? Number.MAX_SAFE_INTEGER }))
    .sort((a, b) => a.time - b.time)
    .map(({ entry }) => entry);
}

export function listCalendarEntries(list: ShoppingList | null | undefined): CalendarEntry[] {
  return list ? sortByStart(rowsOf(list)) : [];
}

export function allCalendarEntries(
  lists: readonly ShoppingList[],
  basket: ShoppingList | null,
): CalendarEntry[] {
  const live = [...lists, basket].filter((list) => list !== null).filter((list) => !list.deletedAt);
  const distinct = live.filter((list) => live.find(({ id }) => id === list.id) === list);
  return sortByStart([...new Set(distinct)].flatMap(rowsOf));
}

export function visibleCalendarEntries<Entry extends CalendarEntry>(
  entries: readonly Entry[],
  doneTasks: "strike" | "hide",
): readonly Entry[] {
  return doneTasks === "hide" ? entries.filter(({ checked }) => !checked) : entries;
}

export interface CalendarSearchFilter {
  text: string;
  /** Also searches the notes and the address. */
  inDetail: boolean;
  /** Inclusive day keys; empty for no bound. */
  from: string;
  to: string;
}

/** An entry of several days is found on each of them. */
export function filterCalendarEntries<Entry extends CalendarEntry>(
  entries: readonly Entry[],
  { text, inDetail, from, to }: Partial<CalendarSearchFilter>,
): Entry[] {
  const query = foldSearchText(text).trim();
  const isInRange = (entry: Entry) => {
    if (!from && !to) return true;
    const [first, last] = [dayKey(entry.occurAt), dayKey(entryLastDay(entry))];
    return first !== null && last !== null && (!from || last >= from) && (!to || first <= to);
  };
  const matches = ({ name, notes, addr }: Entry) =>
    (inDetail ? [name, notes, addr] : [name]).some((part) => foldSearchText(part).includes(query));
  return entries.filter((entry) => isInRange(entry) && matches(entry));
}
