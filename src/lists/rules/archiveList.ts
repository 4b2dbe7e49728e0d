import { recordPurchase } from "../../insights/achievements";
import { addExpense, paidItems, spendByCategory } from "../../insights/budget";
import { historyEntryFromList } from "../../insights/purchaseHistory";
import { listPhotoIds } from "../../photos/photoCleanup";
import { isMainBasket } from "../../state/listModel/listRecords";
import type { AppState, Badge } from "../../state/types";
import { editableList, type ListChange, type Refusal } from "./change";
import { leaveList } from "./listChanges";

/** Finishes a shopping trip: the list becomes an entry of the history and counts in the budget. */
export function archiveList(
  state: AppState,
  listId: string,
  now: Date,
): (ListChange & { newBadges: Badge[] }) | Refusal {
  const list = editableList(state, listId);
  if (typeof list === "string") return list;
  if (isMainBasket(list)) return "missing";

  const without = leaveList(state, list);
  const history = [historyEntryFromList(list, now, state.prefs), ...state.history];
  const spent = addExpense(
    { ...without.state, history },
    spendByCategory(paidItems(list.items, state.prefs)),
    now,
  );
  return {
    ...recordPurchase(spent.state, now),
    ops: [...(without.ops ?? []), ...(spent.ops ?? [])],
    photos: {
      ids: listPhotoIds(list),
      warning: "[useLists] úklid fotek archivovaného košíku selhal",
    },
  };
}
