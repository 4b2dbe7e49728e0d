import { newClientId } from "../state/ids";
import { normalizeListEmoji } from "../state/listConstants";
import { categoriesInFirstSeenOrder, categoryOf } from "../state/listModel/categoryLevels";
import { liveItems } from "../state/listModel/itemTree";
import { sumItemPrices } from "../state/listModel/listTotals";
import type { HistoryEntry, ShoppingList } from "../state/types";
import { formatDayMonth } from "../utils/czechFormats";

/** What stays of a finished list. */
export function historyEntryFromList(list: ShoppingList, at: Date): HistoryEntry {
  const items = liveItems(list.items);
  return {
    id: newClientId("h"),
    name: list.name ?? "",
    emoji: normalizeListEmoji(list.emoji),
    source: list.source ?? null,
    date: formatDayMonth(at, true),
    dateAt: at.toISOString(),
    items: items.length,
    price: sumItemPrices(items),
    shop: list.shop ?? "",
    createdAt: list.createdAt ?? null,
    categoryBreakdown: Object.fromEntries(
      categoriesInFirstSeenOrder(items).map((key) => [
        key,
        items.filter((item) => categoryOf(item) === key).length,
      ]),
    ),
  };
}
