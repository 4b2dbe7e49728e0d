import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";
import { withZone } from "../mappers";

const area = "/api/shopping-lists";

const text = (value: unknown) => (value == null ? "" : String(value));

/** One thing that somebody did in a list. */
export interface ListActivity {
  id: string;
  userName: string;
  action: string;
  itemName: string;
  userCreatedDate: string;
}

/** What was done in a list, as the server remembers it. */
export async function getShoppingListActivity(shoppingListId: ServerId): Promise<ListActivity[]> {
  const reply = await api.post(`${area}/GetShoppingListActivity`, { shoppingListId });
  if (!isRecord(reply) || !Array.isArray(reply.items)) return [];
  return reply.items.filter(isRecord).map((item) => ({
    id: text(item.id),
    userName: text(item.userName),
    action: text(item.action),
    itemName: text(item.itemName),
    userCreatedDate: text(withZone(item.userCreatedDate)),
  }));
}

/** What the server has counted in the user's lists. */
export interface ListStats {
  listCount: number;
  itemCount: number;
  averageItemsPerList: number;
  checkedItemCount: number;
  checkedPercent: number;
  addedLast7Days: number;
  addedLast30Days: number;
  categories: { category: string; itemCount: number }[];
  days: { date: string; addedCount: number }[];
  topItems: { name: string; count: number }[];
}

/** Null when the reply holds no statistics. */
export async function getShoppingListStats(): Promise<ListStats | null> {
  const reply = await api.post(`${area}/GetShoppingListStats`, {});
  if (!isRecord(reply) || !isRecord(reply.stats)) return null;
  const { stats } = reply;
  const count = (value: unknown) => Math.max(0, Number(value) || 0);
  const rows = (value: unknown) => (Array.isArray(value) ? value.filter(isRecord) : []);
  return {
    listCount: count(stats.listCount),
    itemCount: count(stats.itemCount),
    averageItemsPerList: count(stats.averageItemsPerList),
    checkedItemCount: count(stats.checkedItemCount),
    checkedPercent: count(stats.checkedPercent),
    addedLast7Days: count(stats.addedLast7Days),
    addedLast30Days: count(stats.addedLast30Days),
    categories: rows(stats.categories).map((row) => ({
      category: text(row.category),
      itemCount: count(row.itemCount),
    })),
    days: rows(stats.days).map((row) => ({
      date: text(row.date),
      addedCount: count(row.addedCount),
    })),
    topItems: rows(stats.topItems).map((row) => ({
      name: text(row.name),
      count: count(row.count),
    })),
  };
}
