import type { ListItem, Prefs, ShoppingList } from "../types";
import { childItems, type Items, isLiveItem, liveItems } from "./itemTree";

export interface ItemTotals {
  count: number;
  done: number;
  /** Null when nothing has a price. */
  price: number | null;
  /** 0 to 100; 100 only when nothing is open. */
  pct: number;
}

type TotalsPrefs = Pick<Prefs, "subItems" | "subItemsInTotals" | "subItemsPriceInParent">;

export function itemPrice(item: Pick<ListItem, "price">): number | null {
  const price: unknown = item.price;
  if (price === null || price === undefined || price === "") return null;
  const number = Number(price);
  return Number.isFinite(number) ? number : null;
}

/** Null when there is nothing to add up. */
export function sumNullable(values: readonly (number | null)[]): number | null {
  return values.reduce((sum, value) => (value === null ? sum : (sum ?? 0) + value), null);
}

export function sumItemPrices(items: readonly ListItem[]): number | null {
  return sumNullable(items.filter(isLiveItem).map(itemPrice));
}

/** An item with sub-items is worth what they cost together. */
export function itemPriceWithSubItems(items: Items, item: ListItem): number | null {
  const children = childItems(items, item.id);
  if (!children.length) return itemPrice(item);
  return sumNullable(children.map((child) => itemPriceWithSubItems(items, child)));
}

export function countedItems(items: Items, includeSubItems: boolean): readonly ListItem[] {
  return includeSubItems ? liveItems(items) : childItems(items);
}

export function countDoneItems(items: readonly ListItem[]): number {
  return items.filter((item) => isLiveItem(item) && item.checked).length;
}

export function percentDone(items: readonly ListItem[]): number {
  return percent(countDoneItems(items), items.filter(isLiveItem).length);
}

function percent(done: number, count: number): number {
  if (!count) return 0;
  return done === count ? 100 : Math.min(99, Math.round((done / count) * 100));
}

const totals = new WeakMap<readonly ListItem[], Map<string, ItemTotals>>();

/** Memoised by the items array and the relevant preferences. */
export function listTotals(items: Items, prefs: TotalsPrefs): ItemTotals {
  const rows = items ?? [];
  const subItems = prefs.subItems !== false;
  const inTotals = subItems && prefs.subItemsInTotals;
  const rolledUp = subItems && prefs.subItemsPriceInParent;

  const known = totals.get(rows) ?? new Map<string, ItemTotals>();
  totals.set(rows, known);
  const key = `${inTotals}${rolledUp}`;
  let result = known.get(key);
  if (!result) {
    const counted = countedItems(rows, inTotals);
    const done = countDoneItems(counted);
    result = {
      count: counted.length,
      done,
      price: rolledUp
        ? sumNullable(childItems(rows).map((item) => itemPriceWithSubItems(rows, item)))
        : sumItemPrices(counted),
      pct: percent(done, counted.length),
    };
    known.set(key, result);
  }
  return result;
}

export function isListComplete(
  { items }: Pick<ShoppingList, "items">,
  prefs: TotalsPrefs,
): boolean {
  // Fast path: most lists have an unchecked item near the top.
  if (items?.some((item) => !item.parentId && isLiveItem(item) && !item.checked)) return false;
  const { count, done } = listTotals(items, prefs);
  return count > 0 && done === count;
}

export type ItemFilter = "all" | "todo" | "done";

export function filterItemsByStatus(
  items: readonly ListItem[],
  filter: ItemFilter,
): readonly ListItem[] {
  if (filter === "all") return items;
  return items.filter((item) => Boolean(item.checked) === (filter === "done"));
}

export function filterCounts(
  totals: Pick<ItemTotals, "count" | "done">,
): Record<ItemFilter, number> {
  const { count, done } = totals;
  return { all: count, todo: Math.max(0, count - done), done };
}
