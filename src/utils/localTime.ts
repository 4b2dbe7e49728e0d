import { type DateInput, toDate } from "./toDate";

export const twoDigits = (value: number) => String(value).padStart(2, "0");

/** What a time starts with until the user sets one. */
export function nextFullHour(now: Date): Date {
  const hour = new Date(now);
  hour.setHours(now.getHours() + 1, 0, 0, 0);
  return hour;
}

/** The local day as "YYYY-MM-DD", or the empty text. */
export function toLocalDateInput(value: DateInput): string {
  const date = toDate(value);
  if (!date) return "";
  const year = String(date.getFullYear()).padStart(4, "0");
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** The local time as "YYYY-MM-DDTHH:mm", or the empty text. Such texts sort by time. */
export function toLocalDateTimeInput(value: DateInput): string {
  const date = toDate(value);
  if (!date) return "";
  return `${toLocalDateInput(date)}T${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
}

export function localToIso(text: string): string | null {
  return toDate(text)?.toISOString() ?? null;
}

/** When something dated ends, if that is after its start. */
export function entryEndDate({
  occurAt,
  occurUntil,
}: {
  occurAt?: DateInput;
  occurUntil?: DateInput;
}): Date | null {
  const start = toDate(occurAt);
  const end = toDate(occurUntil);
  return start && end && end > start ? end : null;
}
