import { unassignedCategory } from "../../catalogue/categories";
import { addItems, type NewItem } from "../../lists/rules/addItems";
import { editableList, inSequence, type Refusal } from "../../lists/rules/change";
import { type ItemChange, toggleItem, updateItem } from "../../lists/rules/itemChanges";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { categoryOf } from "../../state/listModel/categoryLevels";
import { liveItemById, liveItems } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import { parsedQtyText, readQuantity } from "../../state/listModel/quantity";
import type { AppState, ListItem } from "../../state/types";
import type { StateChange } from "../../sync/pendingChanges";
import { normalizeDictationName, parsedAmount } from "./dishes";

export interface DictationDiffResult {
  added: number;
  updated: number;
  /** Names that were on the list as dictated. */
  unchanged: string[];
}

interface Diff extends StateChange, DictationDiffResult {
  /** Left to the caller, since the removal can be undone. */
  removedIds: string[];
}

/** Adds the dictated items that the list lacks and updates those that it has, in one change. */
export function applyDictationDiff(
  state: AppState,
  listId: string,
  { items, removed }: { items: readonly ParsedCartItem[]; removed: readonly string[] },
): Diff | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  const take = itemTaker(liveItems(list.items));
  const removedNames = new Set(removed.map(normalizeDictationName));
  const removedIds = [...removedNames].flatMap((name) => take(name)?.id ?? []);

  const fresh: NewItem[] = [];
  const unchanged: string[] = [];
  const steps: ((current: AppState) => StateChange | Refusal)[] = [];
  let updated = 0;
  for (const wanted of wantedItems(items)) {
    const name = normalizeDictationName(wanted.name);
    if (removedNames.has(name)) continue;
    const qty = parsedQtyText(wanted);
    const category = wanted.category || unassignedCategory.key;
    const item = take(name);
    if (!item) {
      fresh.push({ name: wanted.name, qty, price: wanted.price ?? null, category });
      continue;
    }
    const change = changeOf(item, qty, category, wanted.price);
    if (change) steps.push((current) => updateItem(current, listId, item.id, change));
    if (item.checked) steps.push((current) => untick(current, listId, item.id));
    if (change || item.checked) updated++;
    else unchanged.push(wanted.name);
  }
  if (fresh.length) steps.push((current) => addItems(current, listId, fresh));
  return { ...inSequence(state, steps), added: fresh.length, updated, unchanged, removedIds };
}

/** Returns each item of the list once by its normalized name, open ones before ticked ones. */
function itemTaker(items: readonly ListItem[]) {
  const byName = new Map<string, ListItem[]>();
  for (const item of [...items].sort((a, b) => Number(!!a.checked) - Number(!!b.checked))) {
    const name = normalizeDictationName(item.name);
    byName.set(name, [...(byName.get(name) ?? []), item]);
  }
  return (name: string) => byName.get(name)?.shift();
}

/**
 * A name repeated within one dish is a spoken correction, of the amount only if it names one. The
 * needs of different dishes add up.
 */
function wantedItems(items: readonly ParsedCartItem[]): ParsedCartItem[] {
  const keyOf = (...parts: (string | null | undefined)[]) =>
    parts.map(normalizeDictationName).join("\n");
  const corrected = new Map<string, ParsedCartItem>();
  for (const item of items) {
    const key = keyOf(item.name, item.dish);
    const { quantity, unit } = (!parsedQtyText(item) && corrected.get(key)) || item;
    corrected.set(key, { ...item, quantity, unit });
  }
  const summed = new Map<string, ParsedCartItem>();
  for (const item of corrected.values()) {
    const amount = parsedAmount(item);
    // A quantity such as "2-3" can't be added to another.
    const key = keyOf(item.name, item.unit, amount === null && item.quantity ? item.dish : "");
    const earlier = summed.get(key);
    const total = ((earlier && parsedAmount(earlier)) ?? 0) + (amount ?? 0);
    summed.set(key, earlier ? { ...earlier, quantity: Number(total.toFixed(3)) } : item);
  }
  return [...summed.values()];
}

/** What was not said, or what the server is unsure of, leaves the item as the user made it. */
function changeOf(
  item: ListItem,
  qty: string,
  category: string,
  price: number | null = null,
): ItemChange | null {
  const change: ItemChange = {};
  if (price !== null && price !== item.price) change.price = price;
  if (qty && !isSameQuantity(qty, item.qty)) change.qty = qty;
  if (category !== unassignedCategory.key && category !== categoryOf(item)) {
    change.category = category;
  }
  return Object.keys(change).length ? change : null;
}

function isSameQuantity(one: string, other: string | undefined): boolean {
  const [a, b] = [readQuantity(one), readQuantity(other)];
  return a.amount === b.amount && a.unit.toLowerCase() === b.unit.toLowerCase();
}

/** Unticking a parent or a sub-item earlier in the same dictation may have done it already. */
function untick(state: AppState, listId: string, itemId: string): StateChange | Refusal {
  const isTicked = liveItemById(findList(state, listId)?.items, itemId)?.checked;
  return isTicked ? toggleItem(state, listId, itemId, { direct: true }) : { state };
}
