import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { entriesByHour, splitAllDayEntries, timedSpanHours } from "../../lists/dates/entrySpans";
import { spanColumns } from "../entries/weekLayout";

/**
 * The timed entries of a day in the week view: `spans` have an end, `cells` gather the others by hour.
 * A cell that a span would cover gets a column of its own; any other has `col` null and the full width.
 */
export function layOutHours(entries: readonly CalendarEntry[]) {
  const { timed } = splitAllDayEntries(entries);
  const spans = timed.flatMap((entry) => {
    const hours = timedSpanHours(entry);
    return hours ? { entry, ...hours } : [];
  });
  const cells = entriesByHour(timed.filter((entry) => !timedSpanHours(entry)))
    .filter(({ items }) => items.length > 0)
    .map(({ hour, items }) => ({ start: hour, end: hour + 1, entries: items }));
  const covered = cells.filter((cell) =>
    spans.some(({ start, end }) => start < cell.end && end > cell.start),
  );

  const { spans: blocks, spanCols } = spanColumns([...spans, ...covered]);
  const placedCells = blocks.filter((block) => "entries" in block);
  return {
    spanCols,
    spans: blocks.filter((block) => "entry" in block),
    cells: cells.map((cell) => ({
      ...cell,
      col: placedCells.find(({ start }) => start === cell.start)?.col ?? null,
    })),
  };
}
