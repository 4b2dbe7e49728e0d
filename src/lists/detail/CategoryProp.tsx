import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { useCategories, useCategoryMap } from "../../catalogue/useCategories";
import { MenuChoice } from "../../shell/ds/MenuChoice";
import { PopoverMenu } from "../../shell/ds/PopoverMenu";
import { categoryOf, otherCategory } from "../../state/listModel/categoryLevels";
import { listOperations } from "../listOperations";
import { PropRow, PropValue } from "./PropRow";
import type { FoundItem } from "./useItemDetail";

interface CategoryPropProps extends Pick<FoundItem, "list" | "item" | "locked" | "hasPlace"> {
  onEditAll: (() => void) | undefined;
}

/** An item's category, edited in a popover. A place's category is its map symbol. */
export function CategoryProp({ list, item, locked, hasPlace, onEditAll }: CategoryPropProps) {
  const { categories } = useCategories();
  const categoryMap = useCategoryMap();
  const current = categoryMap[categoryOf(item)] ?? categoryMap[otherCategory];
  const shown = (
    <>
      <CategoryIcon category={current} className="ds-emoji" />
      {current?.name}
    </>
  );
  return (
    <PropRow label="Kategorie">
      {locked || hasPlace ? (
        <PropValue onClick={onEditAll}>{shown}</PropValue>
      ) : (
        <PopoverMenu label="Kategorie" trigger={<PropValue>{shown}</PropValue>}>
          {(close) =>
            categories.map((category) => (
              <MenuChoice
                key={category.key}
                chosen={category.key === current?.key}
                onClick={() => {
                  listOperations.updateItemCategory(list.id, item.id, category.key);
                  close();
                }}
              >
                <CategoryIcon category={category} className="ds-emoji" />
                {category.name}
              </MenuChoice>
            ))
          }
        </PopoverMenu>
      )}
    </PropRow>
  );
}
