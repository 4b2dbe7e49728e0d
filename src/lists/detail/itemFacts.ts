import { itemPrice } from "../../state/listModel/listTotals";
import type { ListItem } from "../../state/types";
import {
  formatCzk,
  formatShortWeekdayDateTime,
  formatTime,
  formatWholeDay,
} from "../../utils/czechFormats";
import { entryEndDate } from "../../utils/localTime";
import { countdownSizes, normalizeCountdownSize } from "../dates/countdown";
import { timedSpanHours } from "../dates/entrySpans";
import { occurRangeFromItem } from "../dates/occurRange";

/** "út 5. 3. 14:05 – st 6. 3. 16:00", or whole days; empty without a date. */
export function itemDateLabel(item: ListItem): string {
  const range = occurRangeFromItem(item);
  if (!range) return "";
  const format = range.allDay ? formatWholeDay : formatShortWeekdayDateTime;
  const end = entryEndDate(item);
  return end ? `${format(item.occurAt)} – ${format(end)}` : format(item.occurAt);
}

/** For a row's short line: a range within one day names the day once, "út 5. 3. 14:05–16:00". */
export function rowDateLabel(item: ListItem): string {
  if (!timedSpanHours(item)) return itemDateLabel(item);
  return `${formatShortWeekdayDateTime(item.occurAt)}–${formatTime(item.occurUntil)}`;
}

export function itemCountdownLabel({ countdownEnabled, occurAt, countdownSize }: ListItem): string {
  if (!countdownEnabled || !occurAt) return "Vypnuto";
  const size = countdownSizes.find(({ key }) => key === normalizeCountdownSize(countdownSize));
  return size ? `Zapnuto · ${size.label}` : "Zapnuto";
}

export interface ItemFact {
  label: string;
  text: string;
  /** The text is a placeholder. */
  isMissing?: boolean;
}

const fact = (label: string, text: string | null | undefined, missing: string): ItemFact =>
  text ? { label, text } : { label, text: missing, isMissing: true };

/** Labels and display values of an item's properties. */
export function itemFacts(item: ListItem) {
  const onMap = typeof item.lat === "number" ? "Na mapě" : "";
  return {
    qty: fact("Množství", item.qty, "Nezadáno"),
    price: fact("Cena", formatCzk(itemPrice(item)), "Bez ceny"),
    date: fact("Datum", itemDateLabel(item), "Přidat datum"),
    countdown: { label: "Odpočet", text: itemCountdownLabel(item) } satisfies ItemFact,
    place: fact("Místo", item.addr || onMap, "Přidat místo"),
  };
}
