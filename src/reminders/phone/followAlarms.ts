import { onAppResume } from "../../native/appResume";
import {
  ensureNotificationPermission,
  onNotificationAction,
} from "../../native/localNotifications";
import { setReminderGuard } from "../../native/reminderBackground";
import type { ReminderAlarm } from "../../notifications/phone/reminderNotifications";
import { publishSnoozes } from "../../notifications/phone/snoozes";
import { appStore, currentState } from "../../state/appState";
import { snoozeFireTimesAtom } from "../../state/interfaceAtoms";
import { isNotificationAllowed } from "../../state/notificationPrefs";
import { showToast } from "../../state/toast";
import { startupMergeEndedAtom } from "../../sync/initialSync";
import { alarmStatusAtom, unscheduledAlarmIdsAtom } from "../alarmAtoms";
import { onReminderSourcesChange } from "../useScheduledReminders";
import { offerUnrestrictedBackground } from "./backgroundOffer";
import { performNotificationAction } from "./notificationActions";
import { buildReminderAlarms, findReminderAlarm } from "./reminderAlarms";
import { rescheduleReminderNotifications } from "./reschedule";

/** Short, because the user may leave the app right after saving a deadline. */
const scheduleDelayMs = 300;

/** Keeps the phone's pending notifications equal to the reminders, until the signal is aborted. */
export function followAlarms(ending: AbortSignal): void {
  if (ending.aborted) return;
  let scheduledKey: string | undefined;
  let guardKey: string | undefined;

  const update = ({ always = false } = {}) => {
    const state = currentState();
    const now = Date.now();
    const alarms = buildReminderAlarms(state, now);
    const keepsMissed =
      !appStore.get(startupMergeEndedAtom) && alarms.some(({ fireAt }) => fireAt <= now);
    const isAllowed = isNotificationAllowed(state.notificationPrefs, "reminder");
    // Sorted, so that dragging an item does not count as a change.
    const key = `${isAllowed}${keepsMissed}${alarms.map((alarm) => JSON.stringify(alarm)).sort()}`;
    if (always || key !== scheduledKey) {
      scheduledKey = key;
      const isCurrent = () => !ending.aborted && key === scheduledKey;
      schedule({ alarms, isAllowed, keepsMissed, isCurrent });
    }
    const wantsGuard = isAllowed && state.notificationPrefs?.reminderGuard === true;
    const wantedGuard = `${wantsGuard}${key}`;
    if (wantedGuard !== guardKey) {
      guardKey = wantedGuard;
      switchGuard(wantsGuard, () => !ending.aborted && wantedGuard === guardKey);
    }
  };

  onNotificationAction(performNotificationAction, ending).catch((error: unknown) =>
    console.warn("[useReminderAlarms] listener failed", error),
  );
  const stops = [
    expireSnoozeMarks(),
    onReminderSourcesChange(update, scheduleDelayMs),
    onAppResume(() => update({ always: true })),
    appStore.sub(startupMergeEndedAtom, () => update()),
  ];
  ending.addEventListener("abort", () => {
    for (const stop of stops) stop();
  });
  update();
}

interface Schedule {
  alarms: ReminderAlarm[];
  isAllowed: boolean;
  keepsMissed: boolean;
  isCurrent: () => boolean;
}

async function schedule({ alarms, isAllowed, keepsMissed, isCurrent }: Schedule) {
  try {
    publishSnoozes();
    const wantsAlarms = isAllowed && alarms.length > 0;
    const isDenied = wantsAlarms && !(await ensureNotificationPermission());
    if (!isCurrent()) return;
    const rings = isDenied ? "nothing" : isAllowed ? "all" : "snoozes";
    const { status, unscheduledIds } = await rescheduleReminderNotifications({
      alarms,
      rings,
      keepsMissed,
      findAlarm: (extra) => findReminderAlarm(currentState(), extra, Date.now()),
    });
    publishSnoozes();
    appStore.set(alarmStatusAtom, isDenied ? "denied" : wantsAlarms ? status : null);
    if (!isCurrent()) return;
    appStore.set(unscheduledAlarmIdsAtom, unscheduledIds);
    if (rings === "all" && alarms.some(({ fireAt }) => fireAt > Date.now())) {
      await offerUnrestrictedBackground();
    }
  } catch (error) {
    console.warn("[useReminderAlarms] schedule failed", error);
    appStore.set(alarmStatusAtom, "failed");
  }
}

let isGuardRefused = false;

/** A refusal is reported once, not again after each change of a reminder. */
async function switchGuard(isWanted: boolean, isCurrent: () => boolean): Promise<void> {
  const isRunning = await setReminderGuard(isWanted);
  if (!isCurrent()) return;
  const wasRefused = isGuardRefused;
  isGuardRefused = isWanted && !isRunning;
  if (isGuardRefused && !wasRefused) {
    showToast("Hlídání na minutu telefon nepustil — termín může přijít později");
  }
}

/** Takes the snooze mark off a row a second after the snooze has fired. */
function expireSnoozeMarks(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const unsubscribe = appStore.sub(snoozeFireTimesAtom, () => {
    clearTimeout(timer);
    const times = Object.values(appStore.get(snoozeFireTimesAtom));
    if (times.length) timer = setTimeout(publishSnoozes, Math.min(...times) - Date.now() + 1000);
  });
  return () => {
    unsubscribe();
    clearTimeout(timer);
  };
}
