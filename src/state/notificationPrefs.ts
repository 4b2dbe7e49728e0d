/*
 * Keeps the notification switches in the app state tree and decides whether a notification may
 * appear. Reads merge the stored part over the defaults; a write puts the full merged set back
 * into `appStateAtom`, from which the next read derives.
 */
import { atom, useAtom } from "jotai";
import { selectAtom } from "jotai/utils";
import { appStateAtom } from "./appState";
import type { NotificationPrefs } from "./types";

export const notificationPrefsDefaults: NotificationPrefs = {
  enabled: true,
  listCreated: true,
  listDeleted: true,
  itemCreated: true,
  itemUpdated: true,
  itemDeleted: true,
  itemChecked: true,
  familyJoined: true,
  familyLeft: true,
  shareAccepted: true,
  reminder: true,
  deal: true,
  badge: true,
  "cycle.period": true,
  "cycle.ovulation": true,
  reminderGuard: false,
};

/**
 * Passes on only a new `notificationPrefs` reference, so other changes of the tree don't rebuild
 * the merged object.
 */
const storedAtom = selectAtom(appStateAtom, (state) => state.notificationPrefs);

/** The notification preferences merged over their defaults; the setter takes a patch. */
export const notificationPrefsAtom = atom(
  (get): NotificationPrefs => ({ ...notificationPrefsDefaults, ...get(storedAtom) }),
  (_get, set, patch: Partial<NotificationPrefs>) =>
    set(appStateAtom, (state) => ({
      ...state,
      notificationPrefs: { ...notificationPrefsDefaults, ...state.notificationPrefs, ...patch },
    })),
);

/** Notification types without a switch of their own follow the master switch alone. */
export function isNotificationAllowed(
  prefs: Partial<NotificationPrefs> | null | undefined,
  type?: string | null,
): boolean {
  // Callers may pass partial or null prefs; the defaults fill the gaps, so `reminderGuard` is
  // refused unless it is switched on.
  const switches: Partial<Record<string, boolean>> = { ...notificationPrefsDefaults, ...prefs };
  // Only an explicit false blocks: { deal: false } refuses "deal", while an unknown type looks up
  // undefined and passes.
  return switches.enabled !== false && switches[type ?? ""] !== false;
}

export function useNotificationPrefs() {
  const [notificationPrefs, setNotificationPrefs] = useAtom(notificationPrefsAtom);
  return {
    notificationPrefs,
    setNotificationPrefs,
    isAllowed: (type?: string | null) => isNotificationAllowed(notificationPrefs, type),
  };
}
