import { capitalize } from "../utils/capitalize";
import { monthNames } from "../utils/czechNames";

/** The label of a budget month: "Prosinec 2026". Stored and sent, so Czech in every locale. */
export function monthTitle(date: Date): string {
  return `${capitalize(monthNames[date.getMonth()] ?? "")} ${date.getFullYear()}`;
}

/** An empty or unreadable label lies before every month. */
function monthNumber(label: string): number {
  const [, name = "", year] = /^(\S+)\s(\d{4})$/.exec(label) ?? [];
  const month = monthNames.indexOf(name.toLowerCase());
  return month < 0 ? -1 : Number(year) * 12 + month;
}

export function isMonthBefore(label: string, other: string): boolean {
  return monthNumber(label) < monthNumber(other);
}

/** Days after today; 0 on the last one. */
export function daysLeftInMonth(date: Date): number {
  return new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate() - date.getDate();
}
