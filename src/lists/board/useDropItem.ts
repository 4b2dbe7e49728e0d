import { currentState } from "../../state/appState";
import { explorerSource } from "../../state/explorer";
import { itemById, liveItemById } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import { showToast } from "../../state/toast";
import type { ListItem, ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { listOperations } from "../listOperations";
import { type Drop, dropAmongSiblings, dropInLevel } from "../rows/boardDrop";
import { dragGroupsOf } from "../rows/dragParts";
import type { DropEvent } from "../rows/useBoardDrag";
import { standsAsDone } from "../rows/useHeldRows";
import type { ShownLevel } from "../rules/moveItems";
import { type BoardOrder, inlineItems, movesDoneToBottom } from "./boardOrder";

interface DropItemOptions {
  list: ShoppingList;
  parentId: string | null;
  /** The rows in display order. */
  order: BoardOrder;
  heldToggleIds: ReadonlySet<string>;
  isExpanded?: (item: ListItem) => boolean;
}

const idsOf = (items: readonly ListItem[]) => items.map(({ id }) => id);

/** Returns the drop handler. A drop under any other sort switches to manual order. */
export function useDropItem({ list, parentId, order, heldToggleIds, isExpanded }: DropItemOptions) {
  const { prefs, setPrefs } = useSettings();
  const inlineIds = (id: string) => idsOf(inlineItems(list, id, prefs));

  const dropOf = ({ drag, overId, below }: DropEvent): Drop | null => {
    const itemId = drag.activeId;
    const item = itemById(list.items, itemId);
    if (!item) return null;
    const { items } = findList(currentState(), list.id) ?? list;
    const isThere = (id: string) => liveItemById(items, id) !== null;
    if (!drag.groups)
      return dropAmongSiblings(itemId, inlineIds(item.parentId ?? ""), overId, isThere);
    const isDone = (id: string) => {
      const row = itemById(list.items, id);
      return row !== null && movesDoneToBottom(list, prefs) && standsAsDone(row, heldToggleIds);
    };
    return dropInLevel({
      itemId,
      overId,
      below,
      groups: dragGroupsOf(order.groups),
      doneIds: idsOf(order.done),
      standsAsDone: isDone,
      isThere,
    });
  };

  /** Every visible level in display order, with the drop applied. */
  const shownLevels = (drop: Drop): ShownLevel[] => {
    const droppedIn = itemById(list.items, drop.itemId)?.parentId ?? null;
    const levelsFrom = (id: string | null, shown: readonly string[]): ShownLevel[] => {
      const ids = id === droppedIn ? drop.ids : shown;
      const below = ids.flatMap((itemId) => {
        const item = itemById(list.items, itemId);
        return item && isExpanded?.(item) ? levelsFrom(itemId, inlineIds(itemId)) : [];
      });
      return ids.length ? [{ parentId: id, ids }, ...below] : below;
    };
    return levelsFrom(
      parentId,
      idsOf([...order.groups.flatMap(({ items }) => items), ...order.done]),
    );
  };

  return (event: DropEvent) => {
    const drop = dropOf(event);
    if (!drop) return;
    const { itemId, category, beforeId } = drop;
    if (list.source === explorerSource || prefs.itemSort === "manual") {
      listOperations.moveItem(list.id, itemId, { category, beforeId });
      return;
    }
    const categoryKeys =
      prefs.categorySort === "manual" ? order.groups.map(({ key }) => key) : null;
    const move = category ? { itemId, category, categoryKeys } : null;
    if (!listOperations.reorderItemsAsShown(list.id, shownLevels(drop), move).ok) return;
    setPrefs({ itemSort: "manual" });
    showToast("Řazení přepnuto na vlastní pořadí");
  };
}
