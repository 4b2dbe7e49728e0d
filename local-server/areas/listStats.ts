import { basketSource } from "../../src/state/listConstants.ts";
import { toLocalDateInput } from "../../src/utils/localTime.ts";
import { type Area, operation } from "../operation.ts";
import { listed } from "../records/documents.ts";
import { type Item, items, lists } from "../records/lists.ts";

const topItemCount = 5;

/** The largest group first; equal ones in the order of their first item. */
function groupsOf(all: Item[], keyOf: (item: Item) => string) {
  const groups = new Map<string, { key: string; first: Item; count: number }>();
  for (const item of all) {
    const key = keyOf(item);
    const group = groups.get(key) ?? { key, first: item, count: 0 };
    group.count++;
    groups.set(key, group);
  }
  return [...groups.values()].sort((a, b) => b.count - a.count);
}

/** Items added on each of the last days, oldest first, in the server's time zone. */
function addedByDay(all: Item[], dayCount: number, now: Date) {
  const dates = all.map((item) => toLocalDateInput(item.userCreatedDate));
  return Array.from({ length: dayCount }, (_, position) => {
    const day = now.getDate() - dayCount + 1 + position;
    const date = toLocalDateInput(new Date(now.getFullYear(), now.getMonth(), day));
    return { date, addedCount: dates.filter((added) => added === date).length };
  });
}

const totalOf = (days: { addedCount: number }[]) =>
  days.reduce((sum, day) => sum + day.addedCount, 0);

export const listStats: Area = {
  name: "shopping-lists",
  operations: {
    /** Counts the lists that the caller sees, shared ones included and the trash left out. */
    GetShoppingListStats: operation({}, (_, context) => {
      // Every account has a main basket; it counts only once it holds something.
      const seen = listed(context, lists(context.db).all(), false).filter(
        ({ id, source }) =>
          source !== basketSource || items(context.db).where("shoppingListId", id).length > 0,
      );
      const all = seen.flatMap((list) =>
        items(context.db)
          .where("shoppingListId", list.id)
          // An imported item may have no date; it is as old as its list.
          .map((item) => ({
            ...item,
            userCreatedDate: item.userCreatedDate ?? list.clientCreatedDate,
          })),
      );
      const checkedItemCount = all.filter((item) => item.isChecked).length;
      const month = addedByDay(all, 30, new Date());
      const week = month.slice(-7);
      return {
        stats: {
          listCount: seen.length,
          itemCount: all.length,
          averageItemsPerList: Math.round((all.length / (seen.length || 1)) * 10) / 10,
          checkedItemCount,
          checkedPercent: Math.round((checkedItemCount / (all.length || 1)) * 100),
          addedLast7Days: totalOf(week),
          addedLast30Days: totalOf(month),
          categories: groupsOf(all, (item) => item.category || "ostatni").map(({ key, count }) => ({
            category: key,
            itemCount: count,
          })),
          days: week,
          topItems: groupsOf(all, (item) => item.name.trim().toLowerCase())
            .slice(0, topItemCount)
            .map(({ first, count }) => ({ name: first.name, count })),
        },
      };
    }),
  },
};
