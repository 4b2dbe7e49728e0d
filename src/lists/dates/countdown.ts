import type { CountdownSize, ListItem } from "../../state/types";
import { counted } from "../../utils/counted";

/** Widget sizes on the home page, as columns × rows. */
export const countdownSizes: readonly { key: CountdownSize; label: string }[] = [
  { key: "s", label: "1×1" },
  { key: "m", label: "2×1" },
  { key: "l", label: "2×2" },
];

export function normalizeCountdownSize(size: unknown): CountdownSize {
  return countdownSizes.find(({ key }) => key === size)?.key ?? "s";
}

type CountdownSwitches = Pick<
  ListItem,
  "countdownShowDays" | "countdownShowHours" | "countdownShowMinutes" | "countdownShowSeconds"
>;

export interface CountdownUnits {
  days: boolean;
  hours: boolean;
  minutes: boolean;
  seconds: boolean;
}

export function countdownUnits(item: CountdownSwitches = {}): CountdownUnits {
  return {
    days: item.countdownShowDays !== false,
    hours: item.countdownShowHours !== false,
    minutes: item.countdownShowMinutes !== false,
    seconds: item.countdownShowSeconds === true,
  };
}

/** How often these countdowns have to re-render. */
export function countdownTickMs(items: readonly CountdownSwitches[]): number {
  return items.some((item) => countdownUnits(item).seconds) ? 1000 : 30_000;
}

interface UnitLength {
  unit: keyof CountdownUnits;
  letter: string;
  ms: number;
  words: [one: string, few: string, many: string];
}

const minutes: UnitLength = {
  unit: "minutes",
  letter: "m",
  ms: 60_000,
  words: ["minuta", "minuty", "minut"],
};
const unitLengths: UnitLength[] = [
  { unit: "days", letter: "d", ms: 86_400_000, words: ["den", "dny", "dní"] },
  { unit: "hours", letter: "h", ms: 3_600_000, words: ["hodina", "hodiny", "hodin"] },
  minutes,
  { unit: "seconds", letter: "s", ms: 1000, words: ["vteřina", "vteřiny", "vteřin"] },
];

export interface CountdownDisplay {
  /** "3 dny" or "1d 2h 5m"; empty for an invalid time. */
  primary: string;
  direction: "Do" | "Od" | "";
  past: boolean;
  /** Nothing is left to count in the shown units. */
  now: boolean;
}

type Time = string | number | Date;

export function formatCountdown(
  target: Time,
  units: CountdownUnits,
  now: Time = Date.now(),
): CountdownDisplay {
  const difference = new Date(target).getTime() - new Date(now).getTime();
  if (Number.isNaN(difference)) return { primary: "", direction: "", past: false, now: false };
  const past = difference < 0;
  const parts = countedParts(Math.abs(difference), units);
  const [first] = parts;
  if (!first || parts.every(({ count }) => count === 0)) {
    return { primary: "teď", direction: "", past, now: true };
  }
  const primary =
    parts.length === 1
      ? counted(first.count, ...first.words)
      : parts.map(({ count, letter }) => `${count}${letter}`).join(" ");
  return { primary, direction: past ? "Od" : "Do", past, now: false };
}

/** The time in the chosen units, without zeros at either end. */
function countedParts(ms: number, units: CountdownUnits) {
  const chosen = unitLengths.filter(({ unit }) => units[unit]);
  // "teď" is for the last minute only; until then, fall back to the largest unit that fits.
  const smallest = chosen.at(-1) ?? minutes;
  const fitting = unitLengths.find((unit) => unit.ms <= Math.max(ms, minutes.ms)) ?? minutes;
  const shown = ms < smallest.ms ? [fitting] : chosen.length ? chosen : [minutes];
  let left = ms;
  const parts = shown.map((unit) => {
    const count = Math.floor(left / unit.ms);
    left -= count * unit.ms;
    return { ...unit, count };
  });
  while (parts.length > 1 && parts[0]?.count === 0) parts.shift();
  while (parts.length > 1 && parts.at(-1)?.count === 0) parts.pop();
  return parts;
}

/** "Do: Výlet" */
export function countdownTitle(name: string, { direction }: CountdownDisplay): string {
  return [direction, name.trim() || "Položka"].filter(Boolean).join(": ");
}

/** The same in one line: "3 dny · Do". */
export function countdownText(target: Time, units: CountdownUnits, now?: Time): string {
  const { primary, direction } = formatCountdown(target, units, now);
  return [primary, direction].filter(Boolean).join(" · ");
}

export const countdownUnitSwitches = [
  { key: "countdownShowDays", label: "Dny" },
  { key: "countdownShowHours", label: "Hodiny" },
  { key: "countdownShowMinutes", label: "Minuty" },
  { key: "countdownShowSeconds", label: "Vteřiny" },
] as const;
