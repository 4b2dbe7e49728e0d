import { nextFullHour } from "../../utils/localTime";

/** Another day, at the time of the deadline so far. */
export function dueOnDay(day: Date, due: Date | null, now: Date): Date {
  const time = due ?? nextFullHour(now);
  const moved = new Date(day);
  moved.setHours(time.getHours(), time.getMinutes(), 0, 0);
  return moved;
}

/** The same day at the time "HH:MM"; nothing for a time that is still being typed. */
export function dueAtTime(due: Date, time: string): Date | null {
  const [hours = Number.NaN, minutes = Number.NaN] = time.split(":").map(Number);
  const moved = new Date(due);
  moved.setHours(hours, minutes);
  return Number.isNaN(moved.getTime()) ? null : moved;
}
