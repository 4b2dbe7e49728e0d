/*
 * Writes or removes the manual mark of a period start, through the store and not through a hook,
 * so it can be called from plain event handlers. Marking predicts its effect, asks, writes and
 * then reports.
 */
import { derivedLastPeriodStart } from "../../cycle/cycleDays";
import { normalizeCycleLogs } from "../../cycle/cycleRecords";
import { menstrualCycleAtom } from "../../cycle/useMenstrualCycle";
import { askToConfirm } from "../../shell/askToConfirm";
import { appStore } from "../../state/appState";
import { showToast } from "../../state/toast";
import { dayKey, isSameDay, isToday } from "../../utils/calendarDays";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { toLocalDateInput } from "../../utils/localTime";

/**
 * Tries the mark on a copy of the logs without saving. The day's own log is replaced, not doubled,
 * and the start derived from the result is compared with the stored one. No derived start counts
 * as no move.
 */
function wouldMoveCycleStart(day: Date): boolean {
  const { settings, logs } = appStore.get(menstrualCycleAtom);
  const others = logs.filter((log) => log.dayKey !== dayKey(day));
  const marked = normalizeCycleLogs([{ date: toLocalDateInput(day), isPeriod: true }]);
  const start = derivedLastPeriodStart(settings, [...others, ...marked]);
  return start !== null && !isSameDay(start, settings.lastPeriodStart);
}

export async function markPeriodStart(day: Date): Promise<void> {
  const longDate = formatLongWeekdayDate(day);
  // Worked out before the write, since the stored start may differ afterwards. The question and
  // the toast thus agree.
  const moves = wouldMoveCycleStart(day);
  const question = isToday(day)
    ? "Opravdu zapsat, že ti dnes začala menstruace?"
    : `Opravdu zapsat, že ti menstruace začala v ${longDate}?`;
  const text = moves ? `${question} Další cykly i ovulace se přepočítají.` : question;
  if (!(await askToConfirm({ title: "Zapsat menstruaci", text }))) return;

  // Reads the atom again, because the state may have changed while the question was open.
  appStore.get(menstrualCycleAtom).upsertLog(day, { isPeriod: true });
  showToast(
    moves
      ? `Menstruace od ${longDate} — další cykly i ovulace přepočítány`
      : `Menstruace zapsaná na ${longDate}`,
  );
}

export function unmarkPeriodStart(day: Date): void {
  const { settings, upsertLog } = appStore.get(menstrualCycleAtom);
  // Null takes the mark back. The message below uses the `settings` read before this write.
  upsertLog(day, { isPeriod: null });
  showToast(
    isSameDay(day, settings.lastPeriodStart)
      ? "Značka zrušena. Začátek cyklu zůstal na tomto dni — přepiš ho v nastavení cyklu."
      : "Značka menstruace zrušena",
  );
}
