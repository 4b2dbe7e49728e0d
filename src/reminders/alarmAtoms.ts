import { atom } from "jotai";

/** How the last scheduling of the phone's reminders ended; null when there was nothing to schedule. */
export const alarmStatusAtom = atom<"ok" | "inexact" | "denied" | "failed" | null>(null);

/** Reminders that the phone has no pending notification for. */
export const unscheduledAlarmIdsAtom = atom<string[]>([]);
