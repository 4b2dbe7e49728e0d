import { useEffect } from "react";
import { onAppResume } from "../native/appResume";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { queueToast } from "../state/toast";
import { startupMergeEndedAtom } from "../sync/initialSync";
import { runInOneTab } from "../utils/runInOneTab";
import { alarmStore } from "./alarmStore";
import { isHeldByPhone, reminderTick } from "./reminderTick";
import { onReminderSourcesChange } from "./useScheduledReminders";

const tickIntervalMs = 60_000;
const tickDelayMs = 250;
const toastMs = 5000;

/** Shows reminders in the feed and as a toast while the app is open. */
export function useInAppReminders(): void {
  useEffect(() => runInOneTab("zelvio-reminders", startTicking), []);
}

function startTicking(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const tick = () => {
    if (!appStore.get(startupMergeEndedAtom)) return;
    const now = Date.now();
    const before = currentState();
    const { state, shown, nextFireAt } = reminderTick(before, now);
    clearTimeout(timer);
    timer = setTimeout(tickSoon, Math.min(tickIntervalMs, nextFireAt - now));
    if (state === before) return;
    appStore.set(appStateAtom, state);

    const alarms = alarmStore.read();
    const [first, ...more] = shown.filter((reminder) => !isHeldByPhone(reminder, alarms));
    const suffix = more.length ? ` (+${more.length})` : "";
    if (first) queueToast(`⏰ ${first.toast}${suffix}`, { duration: toastMs });
  };

  // In Safari, a page that was suspended sees what other tabs have stored only after its timers have run.
  const tickSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(tick, tickDelayMs);
  };

  const stopChanges = onReminderSourcesChange(tick, tickDelayMs);
  const stopResume = onAppResume(tickSoon);
  const stopMerge = appStore.sub(startupMergeEndedAtom, tick);
  tick();
  return () => {
    clearTimeout(timer);
    stopChanges();
    stopResume();
    stopMerge();
  };
}
