import { normalizeHoursDays } from "../state/hoursDays";
import type { HoursDay } from "../state/types";
import { foldSearchText } from "../utils/foldSearchText";
import { pluralCs } from "../utils/pluralCs";
import { cleanText } from "../utils/replyFields";

/** A brief, a shop or a search result. The day list, when there is one, wins over the text. */
export interface OpeningHours {
  hours?: string | null;
  hoursDays?: readonly HoursDay[] | null;
}

interface HoursRow {
  key: string;
  label: string;
  text: string;
  /** Null for a part of the text that names no weekday. */
  dow: number | null;
}

type HoursState =
  { kind: "unknown" | "closed" | "nonstop" } | { kind: "open"; minutesLeft: number };

export interface OpenStatus {
  /** Null when the hours can't be read. */
  open: boolean | null;
  minutesLeft: number | null;
  label: string;
  /** Closes within the hour. */
  urgent: boolean;
}

type Moment = Date | number;

export const weekdayLabels = ["Po", "Út", "St", "Čt", "Pá", "So", "Ne"];

const weekdayNames = [
  ["po", "pondeli", "mon", "monday"],
  ["ut", "utery", "tue", "tuesday"],
  ["st", "streda", "wed", "wednesday"],
  ["ct", "ctvrtek", "thu", "thursday"],
  ["pa", "patek", "fri", "friday"],
  ["so", "sobota", "sat", "saturday"],
  ["ne", "nedele", "sun", "sunday"],
];

const dayMinutes = 1440;
const timeRange = /(\d{1,2})(?:[:.](\d{2}))?\s*[-–—]\s*(\d{1,2})(?:[:.](\d{2}))?(?!\d)/g;
const closedWords = /zav[řr]eno|closed/i;
const nonstopWords = /nonstop|24\s*hodin|24\/7/i;
const daysAndHours = /^(\p{L}+)(?:\s*[-–—]\s*(\p{L}+))?(?::\s*|\s+)(.+)$/u;

/** 0 is Monday. */
export const todayDow = (now: Moment = Date.now()) => (new Date(now).getDay() + 6) % 7;

function weekdayIndex(word: string | undefined): number {
  const name = foldSearchText(word);
  return weekdayNames.findIndex((names) => names.includes(name));
}

/** Wraps from Sunday to Monday. */
const weekdayRange = (first: number, last: number) =>
  Array.from({ length: ((last - first + 7) % 7) + 1 }, (_, step) => (first + step) % 7);

const namesWeekday = (text: string) =>
  text.split(/\P{L}+/u).some((word) => weekdayIndex(word) >= 0);

export const hasHours = (record: OpeningHours | null | undefined) =>
  Boolean(cleanText(record?.hours)) || normalizeHoursDays(record?.hoursDays).length > 0;

function parseWeeklyHoursText(hours: string): HoursDay[] {
  if (!hours.replace(nonstopWords, ""))
    return weekdayLabels.map((_, dow) => ({ dow, text: "nonstop" }));
  const texts = new Map<number, string>();
  // A part that starts with a digit continues the one before it: "Po-Pá 8-12, 13-17".
  // Not so "24.12. zavřeno", which would close those days altogether.
  for (const part of hours.split(/[,;](?!\s*\d(?![^,;]*(?:zav[řr]eno|closed)))/i)) {
    const [, firstDay, lastDay, text] = daysAndHours.exec(part.trim()) ?? [];
    const first = weekdayIndex(firstDay);
    const last = weekdayIndex(lastDay);
    if (first < 0 || !text) continue;
    for (const dow of weekdayRange(first, last < 0 ? first : last)) texts.set(dow, text);
  }
  return [...texts].map(([dow, text]) => ({ dow, text }));
}

const weekdayRows = (days: HoursDay[]): HoursRow[] =>
  [...new Map(days.map(({ dow, text }) => [dow, text]))]
    .sort(([a], [b]) => a - b)
    .map(([dow, text]) => ({ key: `d${dow}`, label: weekdayLabels[dow] ?? "", text, dow }));

/** A row for each weekday that is known, or else the parts of the text as they are written. */
export function weeklyHoursRows(record: OpeningHours): HoursRow[] {
  if (record.hoursDays?.length) return weekdayRows(normalizeHoursDays(record.hoursDays));
  const hours = cleanText(record.hours);
  if (!hours) return [];
  const days = parseWeeklyHoursText(hours);
  if (days.length) return weekdayRows(days);
  return hours.split(",").map((part, index) => {
    const [, label = "", text = part.trim()] = /^(\S+)\s+(.+)$/.exec(part.trim()) ?? [];
    return { key: `s${index}`, label, text, dow: null };
  });
}

/** In minutes from midnight; a range that runs into the next day ends after 1440. */
function rangesOf(text: string): { from: number; to: number }[] {
  return [...text.matchAll(timeRange)].flatMap(([, startHour, startMinute, endHour, endMinute]) => {
    const from = Number(startHour) * 60 + Number(startMinute ?? 0);
    const to = Number(endHour) * 60 + Number(endMinute ?? 0);
    if (from > dayMinutes || to > dayMinutes) return [];
    return [{ from, to: to > from ? to : to + dayMinutes }];
  });
}

/** What one day's text says about a minute counted from that day's midnight. */
function dayState(text: string, minute: number): HoursState {
  if (closedWords.test(text)) return { kind: "closed" };
  // Without the ranges, so that "6-24 hodin" is not taken for "24 hodin".
  if (nonstopWords.test(text.replace(timeRange, ""))) return { kind: "nonstop" };
  const ranges = rangesOf(text);
  const range = ranges.find(({ from, to }) => from <= minute && minute < to);
  if (range) return { kind: "open", minutesLeft: range.to - minute };
  return { kind: ranges.length ? "closed" : "unknown" };
}

function hoursStateAt(record: OpeningHours, now: Moment): HoursState {
  const days = weeklyHoursRows(record).filter(({ dow }) => dow !== null);
  const hours = cleanText(record.hours);
  const everyDay = days.length || namesWeekday(hours) ? "" : hours;
  const textOn = (day: number) => days.find(({ dow }) => dow === day)?.text ?? everyDay;

  const date = new Date(now);
  const minute = date.getHours() * 60 + date.getMinutes();
  const today = dayState(textOn(todayDow(now)), minute);
  if (today.kind === "open" || today.kind === "nonstop") return today;
  const lastNight = dayState(textOn((todayDow(now) + 6) % 7), minute + dayMinutes);
  return lastNight.kind === "open" ? lastNight : today;
}

const fixedStatus = {
  unknown: { open: null, label: "Otevírací dobu se nepodařilo zjistit" },
  closed: { open: false, label: "Zavřeno" },
  nonstop: { open: true, label: "Otevřeno nonstop" },
};

/** Judged by the device's clock. */
export function openStatus(record: OpeningHours, now: Moment = Date.now()): OpenStatus {
  const state = hoursStateAt(record, now);
  if (state.kind !== "open")
    return { ...fixedStatus[state.kind], minutesLeft: null, urgent: false };
  const { minutesLeft } = state;
  const urgent = minutesLeft < 60;
  const hours = Math.round(minutesLeft / 60);
  const label = urgent
    ? `Brzy zavírá za ${minutesLeft} ${pluralCs(minutesLeft, "minutu", "minuty", "minut")}`
    : `Otevřeno ještě ${hours} ${pluralCs(hours, "hodinu", "hodiny", "hodin")}`;
  return { open: true, minutesLeft, urgent, label };
}

export const openNowFromHours = (record: OpeningHours, now?: Moment) =>
  openStatus(record, now).open;

/** Today's row, or the whole text on a day without one. */
export function todayHoursText(record: OpeningHours, now?: Moment): string {
  const today = todayDow(now);
  return weeklyHoursRows(record).find(({ dow }) => dow === today)?.text ?? cleanText(record.hours);
}
