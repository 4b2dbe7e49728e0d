import { type DateInput, toDate } from "./toDate";

/** Created lazily: the first `Intl` formatter costs tens of milliseconds on a phone. */
function dateFormat(options: Intl.DateTimeFormatOptions): (value: DateInput) => string {
  let formatter: Intl.DateTimeFormat | undefined;
  return (value) => {
    const date = toDate(value);
    if (!date) return "";
    // A cached formatter would keep its time zone when the device changes its own.
    formatter ??= new Intl.DateTimeFormat("cs-CZ", { ...options, timeZone: "UTC" });
    return formatter.format(date.getTime() - date.getTimezoneOffset() * 60_000);
  };
}

const time = { hour: "2-digit", minute: "2-digit" } as const;
const dayMonth = { day: "numeric", month: "numeric" } as const;
const dayLongMonth = { day: "numeric", month: "long" } as const;

/** "14:05" */
export const formatTime = dateFormat(time);

/** "9:05" */
export const formatShortTime = dateFormat({ ...time, hour: "numeric" });

/** "5. března 2024" */
export const formatLongDate = dateFormat({ ...dayLongMonth, year: "numeric" });

/** "5. 3. 2024" */
export const formatDate = dateFormat({ ...dayMonth, year: "numeric" });

/** "5. 3. 2024 14:05:09" */
export const formatTimestamp = dateFormat({
  ...dayMonth,
  year: "numeric",
  ...time,
  second: "2-digit",
});

const formatShortMonthName = dateFormat({ month: "short" });

/** "5. bře 2024 14:05" */
export function formatDateTime(value: DateInput): string {
  const date = toDate(value);
  if (!date) return "";
  return `${date.getDate()}. ${formatShortMonthName(date)} ${date.getFullYear()} ${formatTime(date)}`;
}

/** Adds the year if it isn't the current one. */
function formatWithOtherYear(options: Intl.DateTimeFormatOptions): (value: DateInput) => string {
  const formatInThisYear = dateFormat(options);
  const formatInOtherYear = dateFormat({ ...options, year: "numeric" });
  return (value) => {
    const isThisYear = toDate(value)?.getFullYear() === new Date().getFullYear();
    return isThisYear ? formatInThisYear(value) : formatInOtherYear(value);
  };
}

/** "út 5. 3. 14:05", or "út 5. 3. 2024 14:05" */
export const formatShortWeekdayDateTime = formatWithOtherYear({
  weekday: "short",
  ...dayMonth,
  ...time,
});

const longWeekdayDate = { weekday: "long", ...dayLongMonth } as const;

/** "úterý 5. března" */
export const formatLongWeekdayDate = dateFormat(longWeekdayDate);

/** For all-day dates: "úterý 5. března", or "úterý 5. března 2024" */
export const formatWholeDay = formatWithOtherYear(longWeekdayDate);

const formatDayMonthName = dateFormat(dayLongMonth);
const formatDayMonthNumber = dateFormat(dayMonth);

/** "5. března", or "5. 3." */
export function formatDayMonth(value: DateInput, numeric = false): string {
  return numeric ? formatDayMonthNumber(value) : formatDayMonthName(value);
}

/** "05.03" in the current year, "05.03.2024" in another. */
export function formatShortDate(value: DateInput): string {
  const date = toDate(value);
  if (!date) return "";
  const dayAndMonth = [date.getDate(), date.getMonth() + 1]
    .map((part) => String(part).padStart(2, "0"))
    .join(".");
  const year = date.getFullYear();
  return year === new Date().getFullYear() ? dayAndMonth : `${dayAndMonth}.${year}`;
}

/** Relative time: "před 5 min", "včera", "před 2 týdny", or "před 14 dny" with `inDays`. */
export function relativeTimeCs(value: DateInput, { inDays = false } = {}): string {
  const date = toDate(value);
  if (!date) return "";
  const minutes = Math.round((Date.now() - date.getTime()) / 60_000);
  if (minutes < 1) return "právě teď";
  if (minutes < 60) return `před ${minutes} min`;
  const hours = Math.round(minutes / 60);
  if (hours < 24) return `před ${hours} h`;
  const days = Math.round(hours / 24);
  if (days === 1) return "včera";
  if (days < 7 || inDays) return `před ${days} dny`;
  const weeks = Math.round(days / 7);
  if (weeks === 1) return "před týdnem";
  if (weeks <= 4) return `před ${weeks} týdny`;
  const months = Math.round(days / 30.4);
  if (months <= 1) return "před měsícem";
  if (months < 12) return `před ${months} měsíci`;
  const years = Math.round(days / 365.25);
  return years <= 1 ? "před rokem" : `před ${years} lety`;
}

/** "1 250 Kč", in whole crowns; the empty text without an amount. */
export function formatCzk(amount: number | null | undefined): string {
  if (amount == null || Number.isNaN(amount)) return "";
  // By hand: creating an `Intl.NumberFormat` would noticeably delay the first page.
  // A restored backup may hold a number as text.
  const crowns = Number(amount)
    .toFixed(0)
    .replace(/\B(?=(\d{3})+$)/g, "\u00a0");
  return `${crowns}\u00a0Kč`;
}
