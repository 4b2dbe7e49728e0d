import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { useFirstPaintDone } from "../../shell/useFirstPaintDone";
import type { ItemCategory } from "../../state/types";
import { allCategories } from "./homeGroups";

const allCategoriesChip: ItemCategory = { key: allCategories, name: "Vše", emoji: "✨" };

/** Chips in the first frame of a start, enough for a phone's width. */
const firstChips = 5;

interface CategoryChipsProps {
  categories: readonly ItemCategory[];
  chosen: string;
  onChoose: (key: string) => void;
}

/** Filters the lists by the categories of their items. */
export function CategoryChips({ categories, chosen, onChoose }: CategoryChipsProps) {
  const isPastStart = useFirstPaintDone();
  if (!categories.length) return null;
  const chips = [allCategoriesChip, ...categories].slice(0, isPastStart ? undefined : firstChips);
  return (
    <>
      <div className="section-title">
        <h2>Kategorie</h2>
      </div>
      <div className="pill-row">
        {chips.map((category) => (
          <button
            key={category.key}
            type="button"
            className="pill"
            aria-pressed={category.key === chosen}
            onClick={() => onChoose(category.key)}
          >
            <CategoryIcon category={category} /> {category.name}
          </button>
        ))}
      </div>
    </>
  );
}
