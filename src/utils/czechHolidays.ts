import { addDays, daysBetween, isoWeekday, startOfDay } from "./calendarDays";

/** By "month-day". */
const fixedHolidays: Partial<Record<string, string>> = {
  "1-1": "Nový rok, Den obnovy českého státu",
  "5-1": "Svátek práce",
  "5-8": "Den vítězství",
  "7-5": "Den Cyrila a Metoděje",
  "7-6": "Den upálení mistra Jana Husa",
  "9-28": "Den české státnosti",
  "10-28": "Den vzniku Československa",
  "11-17": "Den boje za svobodu a demokracii",
  "12-24": "Štědrý den",
  "12-25": "1. svátek vánoční",
  "12-26": "2. svátek vánoční",
};

const goodFridaySince = 2016;

/** The anonymous Gregorian computus (Meeus/Jones/Butcher), with its usual letters. */
export function easterSunday(year: number): Date {
  const a = year % 19;
  const b = Math.floor(year / 100);
  const c = year % 100;
  const g = Math.floor((b - Math.floor((b + 8) / 25) + 1) / 3);
  const h = (19 * a + b - Math.floor(b / 4) - g + 15) % 30;
  const l = (32 + 2 * (b % 4) + 2 * Math.floor(c / 4) - h - (c % 4)) % 7;
  const m = Math.floor((a + 11 * h + 22 * l) / 451);
  return new Date(year, 2, 22 + h + l - 7 * m);
}

export function holidayName(date: Date | string | number): string | null {
  const day = startOfDay(date);
  const fixed = fixedHolidays[`${day.getMonth() + 1}-${day.getDate()}`];
  if (fixed) return fixed;
  const afterEaster = daysBetween(easterSunday(day.getFullYear()), day);
  if (afterEaster === 1) return "Velikonoční pondělí";
  return afterEaster === -2 && day.getFullYear() >= goodFridaySince ? "Velký pátek" : null;
}

/** Counts the target day but not the start; null unless the target is a later day. */
export function workingDaysUntil(from: Date, to: Date): number | null {
  const days = daysBetween(from, to);
  if (!(days > 0)) return null;
  return Array.from({ length: days }, (_, passed) => addDays(from, passed + 1)).filter(
    (day) => isoWeekday(day) <= 5 && !holidayName(day),
  ).length;
}
