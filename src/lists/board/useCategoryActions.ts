import { useMemo } from "react";
import { shownCategoryOf } from "../../catalogue/categories";
import { useCategoryMap } from "../../catalogue/useCategories";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { currentState } from "../../state/appState";
import { childItems } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import { listOperations } from "../listOperations";
import { askAboutCategory } from "./askAboutCategory";

/** Edit, add and remove handlers for the category headings of one level. */
export function useCategoryActions(listId: string, parentId: string | null) {
  const { navigate } = useNavigation();
  const categories = useCategoryMap();
  return useMemo(
    () => ({
      onEdit: (key: string) => navigate("categoryEdit", { key }),
      onAdd(key: string) {
        if (parentId) navigate("addSubItem", { listId, itemId: parentId, category: key });
        else navigate("addItem", { listId, category: key });
      },
      onRemove(key: string, name: string) {
        const level = childItems(findList(currentState(), listId)?.items, parentId);
        const itemIds = level
          .filter((item) => shownCategoryOf(item, categories) === key)
          .map(({ id }) => id);
        if (!itemIds.length) listOperations.dismissCategory(listId, key, parentId);
        else {
          // Not what others add while the dialog is open.
          const onAnswer = (mode: "move" | "delete") =>
            listOperations.dismissCategory(listId, key, parentId, mode, itemIds);
          askAboutCategory({ key, name, count: itemIds.length, onAnswer });
        }
      },
    }),
    [listId, parentId, categories, navigate],
  );
}
