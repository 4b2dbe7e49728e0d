import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { entriesByHour, splitAllDayEntries, timedSpanHours } from "../../lists/dates/entrySpans";
import { spanColumns } from "../entries/weekLayout";

/**
 * The timed entries of a day in the week view, as blocks that don't cover each other: one for each
 * entry with an end, and one for each hour in which others start.
 */
export function layOutHours(entries: readonly CalendarEntry[]) {
  const { timed } = splitAllDayEntries(entries);
  const spans = timed.flatMap((entry) => {
    const hours = timedSpanHours(entry);
    return hours ? { entries: [entry], ...hours } : [];
  });
  const cells = entriesByHour(timed.filter((entry) => !timedSpanHours(entry)))
    .filter(({ items }) => items.length > 0)
    .map(({ hour, items }) => ({ entries: items, start: hour, end: hour + 1 }));
  return spanColumns([...spans, ...cells]);
}
