/** Pass day keys such as "2026-12-26" as local dates: as strings they parse as midnight UTC. */
export type DateInput = Date | string | number | null | undefined;

/** Null for a missing or invalid date. */
export function toDate(value: DateInput): Date | null {
  const date = value ? new Date(value) : null;
  return date && !Number.isNaN(date.getTime()) ? date : null;
}
