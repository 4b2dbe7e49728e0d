/*
 * Decides which cycle notices are due now and puts them into the notification feed. It computes
 * the information for today alone, then passes the state through each notice in turn. When nothing
 * was added the same state object comes back, which lets the caller detect a change by identity.
 */
import { addNotification } from "../notifications/notificationFeed";
import type { AppState } from "../state/types";
import { toLocalDateInput } from "../utils/localTime";
import { type CycleDayInfo, cycleDayMap } from "./cycleDays";
import { normalizeCycleLogs, normalizeCycleSettings } from "./cycleRecords";

const cycleNotices = [
  {
    key: "period",
    entry: { type: "cycle.period", emoji: "🩸", body: "Dnes by měl začít nový cyklus." },
    switchedOnBy: "notifyPeriodStart",
    hourFrom: "notifyPeriodHour",
    isDue: (day: CycleDayInfo) => day.cycleDay === 1,
  },
  {
    key: "ovulation",
    entry: { type: "cycle.ovulation", emoji: "💙", body: "Dnes je odhadovaný den ovulace." },
    switchedOnBy: "notifyOvulation",
    hourFrom: "notifyOvulationHour",
    // Only the day with offset 0 counts, although the day after it also has the ovulation kind.
    isDue: (day: CycleDayInfo) => day.daysToOvulation === 0,
  },
] as const;

/** Adds each due notice to the feed once a day. One that the feed refuses is not remembered. */
export function addCycleNotices(state: AppState, now: Date): AppState {
  const settings = normalizeCycleSettings(state.cycleSettings);
  const logs = normalizeCycleLogs(state.cycleLogs);
  const today = toLocalDateInput(now);
  const day = cycleDayMap({ settings, logs, from: now, to: now }).get(today);
  if (!day) return state;

  return cycleNotices.reduce((current, { key, entry, switchedOnBy, hourFrom, isDue }) => {
    // The hour is a lower bound: with 9, a check at 8:55 adds nothing, but one at 20:00 still
    // does.
    const isTime = settings[switchedOnBy] && isDue(day) && now.getHours() >= settings[hourFrom];
    if (!isTime || current.cycleNotified[key] === today) return current;
    const added = addNotification(current, { ...entry, title: "Menstruační cyklus" }, now);
    if (added === current) return current;
    return { ...added, cycleNotified: { ...added.cycleNotified, [key]: today } };
  }, state);
}
