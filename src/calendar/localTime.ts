import type { ListItem } from "../state/types";

type TimeInput = Date | string | null | undefined;

const twoDigits = (value: number) => String(value).padStart(2, "0");

export function toDate(value: TimeInput): Date | null {
  const date = value ? new Date(value) : null;
  return date && !Number.isNaN(date.getTime()) ? date : null;
}

/** The local day as "YYYY-MM-DD", or the empty text. */
export function toLocalDateInput(value: TimeInput): string {
  const date = toDate(value);
  if (!date) return "";
  const year = String(date.getFullYear()).padStart(4, "0");
  return `${year}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())}`;
}

/** The local time as "YYYY-MM-DDTHH:mm", or the empty text. Such texts sort by time. */
export function toLocalDateTimeInput(value: TimeInput): string {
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
}: Pick<ListItem, "occurAt" | "occurUntil">): Date | null {
  const start = toDate(occurAt);
  const end = toDate(occurUntil);
  return start && end && end > start ? end : null;
}
