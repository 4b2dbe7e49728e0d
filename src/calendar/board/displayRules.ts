/*
 * Decides how days and entries look on the board: cell shading, chip colours and short texts. The
 * functions are pure and return props, styles or strings for the views to use.
 */
import type { CSSProperties } from "react";
import { cycleKindColor, cycleKindShade, cycleKindTint } from "../../cycle/cycleEntries";
import { type CalendarEntry, entryColor } from "../../lists/dates/calendarEntry";
import { isAllDayEntry, timedSpanHours } from "../../lists/dates/entrySpans";
import { contrastTextColor } from "../../state/colors";
import { normalizeListEmoji } from "../../state/listConstants";
import { formatTime } from "../../utils/czechFormats";
import type { CalendarDay } from "../entries/dayMap";

export type DayMap = ReadonlyMap<string, CalendarDay>;

export const firstVisibleHour = 7;
export const hoursOfDay = Array.from({ length: 24 }, (_, hour) => hour);

/** Props that shade a day's cell: a pick wins over the cycle, and the cycle over a holiday. */
export function cellShade(
  { cycleKind, holiday }: Partial<Pick<CalendarDay, "cycleKind" | "holiday">>,
  { picked = false, light = false } = {},
) {
  // The light variant is for large areas such as the hour columns.
  const shade = light ? cycleKindTint(cycleKind) : cycleKindShade(cycleKind);
  // A pick replaces just the `data-shade` value. The cycle's colour variables and the holiday
  // title stay on the cell, so styles can still use them.
  return {
    "data-shade": picked ? "picked" : shade ? "cycle" : holiday ? "holiday" : undefined,
    style: shade
      ? { "--cycle-shade": shade, "--cycle-color": cycleKindColor(cycleKind) }
      : undefined,
    title: holiday ?? undefined,
  };
}

export function entryChipStyle(entry: CalendarEntry): CSSProperties {
  const color = entryColor(entry);
  // The text colour is computed from the entry's colour, so the two must be set together.
  return { "--entry-color": color, "--on-entry": contrastTextColor(color) };
}

export function entryTimeLabel(entry: CalendarEntry): string {
  return isAllDayEntry(entry) ? "celý den" : formatTime(entry.occurAt);
}

/** "09:00–10:30"; "09:00" without an end. */
export function entryRangeLabel(entry: CalendarEntry): string {
  const start = formatTime(entry.occurAt);
  // No span means no usable end, so `occurUntil` is read just when there is one.
  return timedSpanHours(entry) ? `${start}–${formatTime(entry.occurUntil)}` : start;
}

export function entryListText({ listEmoji, listName }: CalendarEntry): string {
  // Without an emoji the bare name is returned, and an emoji without a name isn't shown.
  return listName && listEmoji ? `${normalizeListEmoji(listEmoji)} ${listName}` : listName;
}
