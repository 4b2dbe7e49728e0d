import { CategoryIcon } from "../../catalogue/CategoryIcon";
import type { ItemCategory } from "../../state/types";
import { allCategories } from "./homeGroups";

const allCategoriesChip: ItemCategory = { key: allCategories, name: "Vše", emoji: "✨" };

interface CategoryChipsProps {
  categories: readonly ItemCategory[];
  chosen: string;
  onChoose: (key: string) => void;
}

/** Filters the lists by the categories of their items. */
export function CategoryChips({ categories, chosen, onChoose }: CategoryChipsProps) {
  if (!categories.length) return null;
  return (
    <>
      <div className="section-title">
        <h2>Kategorie</h2>
      </div>
      <div className="pill-row">
        {[allCategoriesChip, ...categories].map((category) => (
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
