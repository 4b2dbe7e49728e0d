import { toLocalDateInput } from "../../utils/localTime";

/** An hour of a day, or with `hour` null the whole day. */
export interface CalendarSlot {
  day: Date;
  hour: number | null;
}

/** "2026-03-05", or "2026-03-05@7" for an hour. */
export function slotKey({ day, hour }: CalendarSlot): string {
  return hour === null ? toLocalDateInput(day) : `${toLocalDateInput(day)}@${hour}`;
}
