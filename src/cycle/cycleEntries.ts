/*
 * Turns the cycle's day map into all-day calendar entries, so that the calendar can show them
 * beside list items. Days with neither a phase nor diary content are left out. An entry is
 * recognised later by its reserved list id, and the full day information travels with it for
 * shading and labels.
 */
import type { CalendarEntry } from "../lists/dates/calendarEntry";
import { cycleListId } from "../state/listConstants";
import type { CycleSettings } from "../state/types";
import { startOfDay } from "../utils/calendarDays";
import type { DateInput } from "../utils/toDate";
import { type CycleDayInfo, type CycleKind, cycleDayMap } from "./cycleDays";
import type { DayLog } from "./cycleRecords";
import { cycleDayLabel, hasCycleDiary } from "./cycleTexts";

/** A day of the cycle in the owner's calendar. It is never stored and belongs to no list. */
export interface CycleEntry extends CalendarEntry {
  cycleKind: CycleKind | null;
  cycleInfo: CycleDayInfo;
}

/**
 * The list id is the only test, so no other entry may use it; the type guard then gives access to
 * the cycle fields.
 */
export function isCycleEntry(entry: CalendarEntry): entry is CycleEntry {
  return entry.listId === cycleListId;
}

/** Without diary content a cycle entry only shades its day and gets no row. */
export function isCycleShadeOnly(entry: CalendarEntry): boolean {
  return isCycleEntry(entry) && !hasCycleDiary(entry.cycleInfo);
}

const kindColors = {
  period: { color: "#E11D48", shade: "#FDA4AF", tint: "#FECDD3" },
  ovulation: { color: "#7C3AED", shade: "#C4B5FD", tint: "#DDD6FE" },
  fertile: { color: "#EC4899", shade: "#F9A8D4", tint: "#FBCFE8" },
};

type Kind = CycleKind | null | undefined;

/**
 * Colour falls back to grey for a diary day without a phase, while shade and tint become null.
 */
export const cycleKindColor = (kind: Kind) => (kind ? kindColors[kind].color : "#94A3B8");
export const cycleKindShade = (kind: Kind) => (kind ? kindColors[kind].shade : null);
export const cycleKindTint = (kind: Kind) => (kind ? kindColors[kind].tint : null);

export function cycleCalendarEntries(
  settings: CycleSettings,
  logs: readonly DayLog[],
  from: DateInput,
  to: DateInput,
): CycleEntry[] {
  // The id is built from the day key and thus stays the same between calls. The time is the start
  // of the day written in UTC, so its date part can differ from the local day.
  return [...cycleDayMap({ settings, logs, from, to })]
    .filter(([, { kind, painLevel, mood, note }]) => kind || painLevel !== null || mood || note)
    .map(([day, info]) => ({
      id: `cycle-${day}`,
      listId: cycleListId,
      listName: "Cyklus",
      listEmoji: "🩸",
      listColor: cycleKindColor(info.kind),
      name: cycleDayLabel(info),
      occurAt: startOfDay(day).toISOString(),
      allDay: true,
      checked: false,
      category: "cycle",
      cycleKind: info.kind,
      cycleInfo: info,
    }));
}
