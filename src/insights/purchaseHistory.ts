import { newClientId } from "../state/ids";
import { normalizeListEmoji } from "../state/listConstants";
import { categoriesInFirstSeenOrder, categoryOf } from "../state/listModel/categoryLevels";
import { liveItems } from "../state/listModel/itemTree";
import { sumItemPrices } from "../state/listModel/listTotals";
import type { HistoryEntry, Prefs, ShoppingList } from "../state/types";
import { formatDayMonth } from "../utils/czechFormats";
import { roundMoney } from "../utils/roundMoney";
import { paidItems } from "./budget";

export function historyEntryFromList(
  list: ShoppingList,
  at: Date,
  prefs: Partial<Prefs>,
): HistoryEntry {
  const items = liveItems(list.items);
  const price = sumItemPrices(paidItems(list.items, prefs));
  return {
    id: newClientId("h"),
    name: list.name ?? "",
    emoji: normalizeListEmoji(list.emoji),
    source: list.source ?? null,
    date: formatDayMonth(at, true),
    dateAt: at.toISOString(),
    items: items.length,
    price: price === null ? null : roundMoney(price),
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
