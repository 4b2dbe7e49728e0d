import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

const area = "/api/shopping-lists";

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
  const text = (value: unknown) => (value == null ? "" : String(value));
  return reply.items.filter(isRecord).map((item) => ({
    id: text(item.id),
    userName: text(item.userName),
    action: text(item.action),
    itemName: text(item.itemName),
    userCreatedDate: text(item.userCreatedDate),
  }));
}
