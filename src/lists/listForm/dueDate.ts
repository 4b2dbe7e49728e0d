import { nextFullHour } from "../../utils/localTime";

/** Moves a deadline to another day, keeping its time. */
export function dueOnDay(day: Date, due: Date | null, now: Date): Date {
  const time = due ?? nextFullHour(now);
  const moved = new Date(day);
  moved.setHours(time.getHours(), time.getMinutes(), 0, 0);
  return moved;
}

/** Sets the time "HH:MM" on the same day. Null while the time is incomplete. */
export function dueAtTime(due: Date, time: string): Date | null {
  const [hours = Number.NaN, minutes = Number.NaN] = time.split(":").map(Number);
  const moved = new Date(due);
  moved.setHours(hours, minutes);
  return Number.isNaN(moved.getTime()) ? null : moved;
}
