import type { ServerId } from "../../state/types";
import { getShoppingListItems } from "../calls/accountData";
import { dtoServerId } from "../mappers";
import type { ItemDto } from "../serverRecords";
import type { SyncOp } from "../syncOp";

const lookMs = 5000;

/** The last list that was fetched: the ticked items of a list are removed all at once. */
let look = { clearedAt: 0 as unknown, at: 0, items: [] as ItemDto[] };

/** Whether somebody has unticked an item since the user removed the ticked ones of its list. */
export async function isPutBack({ serverId, payload }: SyncOp): Promise<boolean> {
  const { clearedAt, shoppingListId } = payload;
  if (look.clearedAt !== clearedAt || Date.now() - look.at > lookMs) {
    const { items } = await getShoppingListItems(shoppingListId as ServerId);
    look = { clearedAt, at: Date.now(), items };
  }
  const item = look.items.find((dto) => String(dtoServerId(dto)) === String(serverId));
  return item?.isChecked === false;
}
