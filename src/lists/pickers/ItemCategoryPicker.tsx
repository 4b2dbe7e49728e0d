import { useState } from "react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { isSameName } from "../../catalogue/categories";
import { ListIconPicker } from "../../catalogue/ListIconPicker";
import { useCategories } from "../../catalogue/useCategories";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import type { ItemCategory } from "../../state/types";
import { capitalize } from "../../utils/capitalize";
import "./ItemCategoryPicker.css";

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
  const [typed, setTyped] = useState("");
  const [emoji, setEmoji] = useState<string | null>(null);
  const [pickingIcon, setPickingIcon] = useState(false);
  const name = typed.trim();

  const create = () => {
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
      <form
        className="category-picker__new"
        onSubmit={(event) => {
          event.preventDefault();
          create();
        }}
      >
        <button
          type="button"
          className="icon-btn icon-btn--soft"
          aria-label={
            emoji ? "Změnit ikonu kategorie" : "Vybrat ikonu kategorie (jinak ji doplní AI)"
          }
          title={emoji ? "Změnit ikonu" : "Bez výběru doplní ikonu AI"}
          onClick={() => setPickingIcon(true)}
        >
          {emoji ? <CategoryIcon category={{ emoji }} /> : "✨"}
        </button>
        <input
          className="field"
          placeholder="Název nové kategorie…"
          aria-label="Název nové kategorie"
          maxLength={40}
          autoComplete="off"
          enterKeyHint="done"
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <button type="submit" className="btn btn--primary" disabled={!name}>
          Přidat
        </button>
      </form>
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
      {pickingIcon && (
        <ListIconPicker
          title="Vyber ikonu kategorie"
          value={emoji}
          onCancel={() => setPickingIcon(false)}
          onPick={(picked) => {
            setEmoji(picked);
            setPickingIcon(false);
          }}
        />
      )}
    </OverlaySheet>
  );
}
