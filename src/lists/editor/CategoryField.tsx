import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { mapSymbolCategoryTable } from "../../catalogue/symbolCategories";
import { useCategoryMap } from "../../catalogue/useCategories";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { ChevronRightIcon } from "../../shell/icons";
import { otherCategory } from "../../state/listModel/categoryLevels";

interface CategoryFieldProps {
  value: string;
  /** Where a map symbol and a category share the key, a place means the symbol. */
  isPlace?: boolean;
  /** Without it the category is only shown. */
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
