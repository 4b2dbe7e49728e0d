import { type DatedEntry, entryDayKeys } from "../../lists/dates/entrySpans";

/**
 * Stacks all-day entries so that each keeps one lane on all the shown days that it covers. By day
 * key: the entry in each lane, null for a free one.
 */
export function allDayLanes<Entry extends DatedEntry & { occurAt: string }>(
  entries: readonly Entry[],
  shownDays: readonly string[],
): Map<string, (Entry | null)[]> {
  const lanesByDay = new Map(shownDays.map((key) => [key, [] as (Entry | null)[]]));
  const bars = entries
    .map((entry) => ({ entry, start: Date.parse(entry.occurAt), days: entryDayKeys(entry) }))
    .sort((a, b) => a.start - b.start || b.days.length - a.days.length);
  for (const { entry, days } of bars) {
    const covered = days.map((key) => lanesByDay.get(key)).filter((lanes) => lanes !== undefined);
    let lane = 0;
    while (covered.some((lanes) => lanes[lane])) lane++;
    for (const lanes of covered) {
      while (lanes.length < lane) lanes.push(null);
      lanes[lane] = entry;
    }
  }
  return lanesByDay;
}

const minSpanHours = 0.5;

/**
 * Puts the blocks of one day (`start` and `end` in hours) side by side where they overlap: each is in
 * column `col` of `cols`. Only blocks of one overlapping run share the day's width. A block is
 * rendered at least half an hour high, so its `end` is moved out to that.
 */
export function spanColumns<Span extends { start: number; end: number }>(spans: readonly Span[]) {
  const runs: (Span & { col: number })[][] = [];
  let columnEnds: number[] = [];
  for (const span of spans.toSorted((a, b) => a.start - b.start)) {
    if (columnEnds.every((taken) => taken <= span.start)) {
      runs.push([]);
      columnEnds = [];
    }
    const end = Math.max(span.end, span.start + minSpanHours);
    const free = columnEnds.findIndex((taken) => taken <= span.start);
    const col = free < 0 ? columnEnds.length : free;
    columnEnds[col] = end;
    runs.at(-1)?.push({ ...span, end, col });
  }
  return runs.flatMap((run) => {
    const cols = Math.max(...run.map(({ col }) => col)) + 1;
    return run.map((span) => ({ ...span, cols }));
  });
}
