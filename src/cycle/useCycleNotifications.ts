/*
 * Runs the cycle notice check while the app is open, in one tab. A check happens at the start,
 * every five minutes, when the app resumes and when the merge time changes. Repeating it is
 * harmless, since the state remembers which notice was added today.
 */
import { useEffect } from "react";
import { onAppResume } from "../native/appResume";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { mergedAtAtom } from "../sync/initialSync";
import { runInOneTab } from "../utils/runInOneTab";
import { addCycleNotices } from "./cycleNotices";
import { deviceTimeZone } from "./cycleRecords";
import { menstrualCycleAtom } from "./useMenstrualCycle";

const cycleNoticeCheckMs = 5 * 60_000;

/** The daily notices of a predicted period and ovulation. */
export function useCycleNotifications(): void {
  useEffect(() => runInOneTab("zelvio-cycle-notices", startChecking), []);
}

function startChecking(): () => void {
  const timer = setInterval(check, cycleNoticeCheckMs);
  const stopResume = onAppResume(check);
  const stopMerges = appStore.sub(mergedAtAtom, check);
  check();
  return () => {
    clearInterval(timer);
    stopResume();
    stopMerges();
  };
}

/**
 * Kept outside the hook, so remounting it doesn't repeat the zone comparison.
 */
let isZoneChecked = false;

function check(): void {
  const { isEnabled, settings, setSettings } = appStore.get(menstrualCycleAtom);
  if (!isEnabled || !(settings.notifyPeriodStart || settings.notifyOvulation)) return;

  // Before a merge, the stored zone may be older than the server's.
  if (!isZoneChecked && appStore.get(mergedAtAtom)) {
    isZoneChecked = true;
    const notifyTimeZone = deviceTimeZone();
    if (notifyTimeZone && settings.notifyTimeZone && notifyTimeZone !== settings.notifyTimeZone) {
      setSettings({ notifyTimeZone });
    }
  }

  // Read after setSettings, so that a change it has made is not overwritten when the next state is
  // stored.
  const state = currentState();
  const next = addCycleNotices(state, new Date());
  if (next !== state) appStore.set(appStateAtom, next);
}
