import { shownCategoryOf } from "../catalogue/categories";
import type { ListStats } from "../sync/calls/shoppingLists";
import { capitalize } from "../utils/capitalize";
import { counted } from "../utils/counted";
import { weekdayShortNames } from "../utils/czechNames";

export const statsFailed = {
  title: "Statistiku se nepovedlo načíst",
  hint: "Počítá ji server — zkus to znovu, až budeš online.",
};
export const statsEmpty = {
  title: "Zatím není co počítat",
  hint: "Založ košík a přidej do něj pár položek.",
};
export const noTopItems = "Zatím nejsou žádné položky.";

/** The server's number with a decimal comma. */
export const decimalText = (value: number) => String(value).replace(".", ",");

/** The counts of the categories that are shown as "Ostatní" become one. */
export function shownCategories(
  counts: ListStats["categories"],
  categories: Readonly<Record<string, unknown>>,
): ListStats["categories"] {
  const shown = new Map<string, number>();
  for (const { category, itemCount } of counts) {
    const key = shownCategoryOf({ category }, categories);
    shown.set(key, (shown.get(key) ?? 0) + itemCount);
  }
  return [...shown].map(([category, itemCount]) => ({ category, itemCount }));
}

function weekdayLabel(date: string): string {
  // With a time it is read as local; a bare date would be midnight in UTC.
  const day = new Date(`${date.slice(0, 10)}T12:00`).getDay();
  return capitalize(weekdayShortNames[(day + 6) % 7] ?? "");
}

/** `share` is the bar's height, from 0 to 1. */
export function dayBars(days: ListStats["days"]) {
  const largest = Math.max(1, ...days.map((day) => day.addedCount));
  return days.map(({ date, addedCount }) => ({
    date,
    count: addedCount,
    countText: counted(addedCount, "položka", "položky", "položek"),
    share: addedCount / largest,
    label: weekdayLabel(date),
  }));
}
