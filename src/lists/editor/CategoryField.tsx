import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { mapSymbolCategoryTable } from "../../catalogue/symbolCategories";
import { useCategoryMap } from "../../catalogue/useCategories";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { ChevronRightIcon } from "../../shell/icons";
import { otherCategory } from "../../state/listModel/categoryLevels";

interface CategoryFieldProps {
  value: string;
  /** Prefers the map symbol when a category has the same key. */
  isPlace?: boolean;
  /** Without it the field is read-only. */
  onPick?: () => void;
}

export function CategoryField({ value, isPlace = false, onPick }: CategoryFieldProps) {
  const { custom } = useMapSymbols();
  const symbol = mapSymbolCategoryTable(custom)[value];
  const categories = useCategoryMap();
  const category = (isPlace && symbol) || categories[value] || symbol || categories[otherCategory];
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
