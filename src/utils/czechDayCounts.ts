import { counted } from "./counted";

export const formatDayCount = (days: number) => counted(days || 0, "den", "dny", "dnů");

export const formatTaskCount = (tasks: number) => counted(tasks || 0, "úkol", "úkoly", "úkolů");

export const formatWorkingDays = (days: number) =>
  counted(days || 0, "pracovní den", "pracovní dny", "pracovních dnů");

/** "1 týden a 3 dny", in either direction; null under a week. */
export function formatWeeksAndDays(days: number): string | null {
  const weeks = Math.floor(Math.abs(days) / 7);
  if (!weeks) return null;
  const rest = Math.abs(days) % 7;
  const text = counted(weeks, "týden", "týdny", "týdnů");
  return rest ? `${text} a ${formatDayCount(rest)}` : text;
}

const nearDays = ["předevčírem", "včera", "dnes", "zítra", "pozítří"];

/** A day by its offset from today: "zítra", "za 5 dnů", "před 3 dny". */
export function relativeDayWord(offset: number): string {
  return (
    nearDays[offset + 2] ?? (offset > 0 ? `za ${formatDayCount(offset)}` : `před ${-offset} dny`)
  );
}
