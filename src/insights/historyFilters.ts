import type { HistoryEntry } from "../state/types";
import { toDate } from "../utils/toDate";

const dayMs = 86_400_000;

export const historyFilterLabels = { week: "Tento týden", month: "Tento měsíc", all: "Vše" };

export type HistoryFilter = keyof typeof historyFilterLabels;

/** Old entries have only a date text. */
function finishedAt({ dateAt, date }: HistoryEntry, now: Date): Date | null {
  const exact = toDate(dateAt);
  if (exact) return exact;
  if (/dnes/i.test(date ?? "")) return now;
  return /včera/i.test(date ?? "") ? new Date(now.getTime() - dayMs) : null;
}

export function filterHistory(
  history: readonly HistoryEntry[],
  filter: HistoryFilter,
  now: Date,
): readonly HistoryEntry[] {
  if (filter === "all") return history;
  // By calendar days: a day is not 24 hours when summer time starts or ends.
  const weekStart = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 6);
  return history.filter((entry) => {
    const at = finishedAt(entry, now);
    if (!at) return false;
    if (filter === "week") return at >= weekStart;
    return at.getFullYear() === now.getFullYear() && at.getMonth() === now.getMonth();
  });
}
