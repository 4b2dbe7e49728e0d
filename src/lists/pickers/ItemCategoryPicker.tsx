import { useState } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { isSameName } from "../../catalogue/categories";
import { useCategories } from "../../catalogue/useCategories";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import type { ItemCategory } from "../../state/types";
import { capitalize } from "../../utils/capitalize";
import "./ItemCategoryPicker.css";
import { NewCategoryForm } from "./NewCategoryForm";

interface ItemCategoryPickerProps {
  categories: readonly ItemCategory[];
  value: string;
  onCancel: () => void;
  onPick: (key: string) => void;
}

export function ItemCategoryPicker({
  categories,
  value,
  onCancel,
  onPick,
}: ItemCategoryPickerProps) {
  const { add, addWithAiIcon } = useCategories();
  const [emoji, setEmoji] = useState<string | null>(null);

  const create = (name: string) => {
    const known = categories.find((category) => isSameName(category.name, name));
    if (known) onPick(known.key);
    else if (emoji) onPick(add({ name: capitalize(name), emoji, iconName: null }));
    else if (name) onPick(addWithAiIcon(name));
  };

  return (
    <OverlaySheet
      title="Kategorie"
      subtitle="Vyber, kam položka patří, nebo založ novou"
      onClose={onCancel}
    >
      <NewCategoryForm
        emoji={emoji}
        iconLabel={emoji ? "Změnit ikonu kategorie" : "Vybrat ikonu kategorie (jinak ji doplní AI)"}
        iconTitle={emoji ? "Změnit ikonu" : "Bez výběru doplní ikonu AI"}
        onPickEmoji={setEmoji}
        onCreate={create}
      />
      <ul className="category-picker__list">
        {categories.map((category) => (
          <li key={category.key}>
            <button
              type="button"
              aria-pressed={category.key === value}
              onClick={() => onPick(category.key)}
            >
              <CategoryIcon category={category} ignoreHidden />
              <span>{category.name}</span>
              {category.key === value && "✓"}
            </button>
          </li>
        ))}
      </ul>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
      </div>
    </OverlaySheet>
  );
}
