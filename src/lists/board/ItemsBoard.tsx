import { PageContent } from "framework7-react";
import type { ReactNode } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import { EmptyState } from "../../shell/controls/EmptyState";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { ListItem, SharedUser, ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";
import { otherCategory } from "../categoryLevels";
import { groupItemsByCategory, orderedItems } from "../itemOrder";
import { childItems } from "../itemTree";
import type { ItemFilter } from "../listTotals";
import { useLists } from "../useLists";
import { ItemRow } from "./ItemRow";
import "./ItemsBoard.css";

export interface ItemsBoardProps {
  list: ShoppingList;
  /** Shows what stands under this item in place of the list's top level. */
  parentItem?: ListItem | null;
  /** Without it the page can't be pulled to refresh. */
  onPtrRefresh?: (done: () => void) => void;
  /** Stands above the items and scrolls with them. */
  before?: ReactNode;
  /** For the preview of a shared list: the board itself changes nothing. */
  readOnly?: boolean;
  onTogglePreviewItem?: (item: ListItem) => void;
  previewUsers?: readonly SharedUser[];
  itemFilter?: ItemFilter;
}

/**
 * The items of a list, or of one item in it, and all that is done with them. It is the page's
 * scrolling content: draw it directly in a `Page` with `pageContent={false}`.
 */
export function ItemsBoard({
  list,
  parentItem,
  before,
  readOnly = false,
  onTogglePreviewItem,
  itemFilter = "all",
}: ItemsBoardProps) {
  const { prefs } = useSettings();
  const categories = useCategoryMap();
  const { toggleItem } = useLists();
  const { navigate } = useNavigation();
  const items = orderedItems(childItems(list.items, parentItem?.id), itemFilter, list, prefs);
  const groups = groupItemsByCategory(parentItem ?? list, items, prefs, categories);

  const rows = (shown: readonly ListItem[]) => (
    <ul className="pane items-joined">
      {shown.map((item) => (
        <ItemRow
          key={item.id}
          item={item}
          onToggle={() => (readOnly ? onTogglePreviewItem?.(item) : toggleItem(list.id, item.id))}
          onDetail={() => navigate("itemDetail", { listId: list.id, itemId: item.id })}
        />
      ))}
    </ul>
  );

  return (
    <PageContent>
      {before}
      {!items.length && (
        <EmptyState
          emoji={parentItem ? "🧩" : "🧺"}
          title={parentItem ? "Žádné podpoložky" : "Žádné položky"}
        />
      )}
      {groups?.map(([key, group]) => {
        const category = categories[key] ?? categories[otherCategory];
        return (
          <section key={key} className="group">
            <div className="group-head">
              <div className="group-toggle">
                <CategoryIcon category={category} />
                {category?.name} <span className="count">{group.length}</span>
              </div>
            </div>
            {rows(group)}
          </section>
        );
      })}
      {!groups && items.length > 0 && rows(items)}
    </PageContent>
  );
}
