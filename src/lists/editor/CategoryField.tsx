import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import { ChevronRightIcon } from "../../shell/icons";
import { otherCategory } from "../../state/listModel/categoryLevels";

/** Without `onPick` the category is only shown. */
export function CategoryField({ value, onPick }: { value: string; onPick?: () => void }) {
  const categories = useCategoryMap();
  const category = categories[value] ?? categories[otherCategory];
  return (
    <button
      type="button"
      className="field pick"
      aria-label={`Kategorie: ${category?.name}`}
      disabled={!onPick}
      onClick={onPick}
    >
      <CategoryIcon category={category} ignoreHidden />
      <span>{category?.name}</span>
      <ChevronRightIcon className="set-arrow" />
    </button>
  );
}
