import { atom, useAtomValue } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom, appStore } from "../state/appState";
import { scheduledReminders } from "./scheduledReminders";

const branches = ["auth", "basket", "lists", "recipes", "stores", "notificationPrefs"] as const;

/** The tree, but a new value only when a branch that reminders read has changed. */
const sourcesAtom = selectAtom(
  appStateAtom,
  (state) => state,
  (a, b) => branches.every((branch) => a[branch] === b[branch]),
);

const scheduledAtom = atom((get) => scheduledReminders(get(sourcesAtom)));

export const useScheduledReminders = () => useAtomValue(scheduledAtom);

/** Subscribes to changes that may affect reminders. Throttled, and never called synchronously. */
export function onReminderSourcesChange(callback: () => void, delayMs: number): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const unsubscribe = appStore.sub(sourcesAtom, () => {
    timer ??= setTimeout(() => {
      timer = undefined;
      callback();
    }, delayMs);
  });
  return () => {
    unsubscribe();
    clearTimeout(timer);
  };
}
