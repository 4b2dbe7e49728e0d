import { useMemo } from "react";
import { useCategoryMap } from "../../catalogue/useCategories";
import { usePhotoSources } from "../../photos/usePhotoSources";
import { childItems, liveItemById } from "../../state/listModel/itemTree";
import { isMainBasket } from "../../state/listModel/listRecords";
import { photoRefIds } from "../../state/photoRefs";
import type { ListItem, ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { topItemsAsShown } from "../rules/itemOrder";
import { useList } from "../useLists";

const noItems: readonly ListItem[] = [];

/** An item with its list, parent, siblings, sub-items and photos. */
export function useItemDetail(listId: string | undefined, itemId: string | undefined) {
  const { prefs } = useSettings();
  const categories = useCategoryMap();
  const list = useList(listId);
  const item = liveItemById(list?.items, itemId);
  const parent = liveItemById(list?.items, item?.parentId);
  const parentId = parent?.id;

  /** In previous/next order. */
  const siblings = useMemo(() => {
    if (!list) return noItems;
    return parentId ? childItems(list.items, parentId) : topItemsAsShown(list, prefs, categories);
  }, [list, parentId, prefs, categories]);

  const ids = photoRefIds(item?.photos);
  return {
    list,
    item,
    parent,
    locked: Boolean(list?.locked || list?.deletedAt),
    siblings: item ? siblings : noItems,
    index: item ? siblings.indexOf(item) : -1,
    subs: item && prefs.subItems ? childItems(list?.items, item.id) : noItems,
    showSubs: prefs.subItems,
    ids,
    photoSrc: usePhotoSources(ids, "[ItemDetail v2] načtení fotek selhalo"),
    hasPlace: Boolean(item?.addr) || typeof item?.lat === "number",
    isBasket: list !== null && isMainBasket(list),
  };
}

type ItemDetail = ReturnType<typeof useItemDetail>;

/** An `ItemDetail` whose item exists. */
export interface FoundItem extends ItemDetail {
  list: ShoppingList;
  item: ListItem;
}

export function isFound(detail: ItemDetail): detail is FoundItem {
  return detail.item !== null;
}
