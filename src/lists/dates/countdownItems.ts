import { liveItemById } from "../../state/listModel/itemTree";
import type { ListItem, ShoppingList } from "../../state/types";

export interface CountdownItem {
  listId: string;
  item: ListItem & { occurAt: string };
}

/** Sorts after any date. Not `Infinity`, whose difference is NaN. */
const never = Number.MAX_SAFE_INTEGER;

const timeOf = (date: string | null | undefined, missing: number) => {
  const time = Date.parse(date ?? "");
  return Number.isNaN(time) ? missing : time;
};

/** Open items with a countdown, in the order their countdowns were switched on. */
export function collectCountdownItems(lists: readonly ShoppingList[]): CountdownItem[] {
  const rows = lists.flatMap((list) =>
    list.items.flatMap((item) => {
      const { occurAt } = item;
      const runs = item.countdownEnabled && !item.checked && liveItemById(list.items, item.id);
      if (!runs || !occurAt || Number.isNaN(Date.parse(occurAt))) return [];
      return [{ listId: list.id, item: { ...item, occurAt } }];
    }),
  );
  return rows.sort(
    (a, b) =>
      timeOf(a.item.countdownEnabledAt, never) - timeOf(b.item.countdownEnabledAt, never) ||
      timeOf(a.item.occurAt, 0) - timeOf(b.item.occurAt, 0),
  );
}
