/*
 * Lists the user's categories with buttons to hide the icon, edit and delete, or shows a hint when
 * there are none. The rows hold no state: hiding and deleting go straight to the shared category
 * operations, and the list renders what useCategories returns. Editing is left to the parent,
 * which gets the category's key. Deleting waits for a confirmation first.
 */
import { askToConfirm } from "../shell/askToConfirm";
import type { ItemCategory } from "../state/types";
import { CategoryIcon } from "./CategoryIcon";
import "./CategoryList.css";
import { categoryTexts } from "./categoryTexts";
import { categoryOperations, useCategories } from "./useCategories";

/** The user's categories: rows on a phone, cards on the classic desktop. */
export function CategoryList({ onEdit }: { onEdit: (key: string) => void }) {
  const { categories } = useCategories();
  if (categories.length === 0) {
    return (
      <p className="pane category-list__empty">
        Zatím žádné kategorie. Vygeneruj základní nebo přidej vlastní.
      </p>
    );
  }
  return (
    <ul className="pane row-group category-list">
      {categories.map((category) => (
        <CategoryRow key={category.key} category={category} onEdit={onEdit} />
      ))}
    </ul>
  );
}

interface CategoryRowProps {
  category: ItemCategory;
  onEdit: (key: string) => void;
}

function CategoryRow({ category, onEdit }: CategoryRowProps) {
  const { update, remove } = categoryOperations;
  const { key, name, hideIcon } = category;
  // The label names what a click will do, while the emoji on the button shows the present state: a
  // hidden icon has 🚫 with "Zobrazit ikonu".
  const toggleLabel = hideIcon ? "Zobrazit ikonu" : "Skrýt ikonu";

  const askToRemove = async () => {
    const texts = { title: "Smazat kategorii", text: categoryTexts.removeConfirmation(name) };
    // The question is awaited, so a dismissed dialog leaves the category alone; only a truthy
    // answer reaches remove.
    if (await askToConfirm({ ...texts, deletes: true })) remove(key);
  };

  // The icon is drawn with ignoreHidden and only marked by the is-hidden class, because the user
  // must still see which icon the toggle would bring back. A category without hideIcon counts as
  // visible, so its first click sends hideIcon: true. The update carries just that one field.
  return (
    <li className="category-row">
      <span className={hideIcon ? "category-row__icon is-hidden" : "category-row__icon"}>
        <CategoryIcon category={category} ignoreHidden />
      </span>
      <span className="category-row__name">{name}</span>
      <button
        type="button"
        className="icon-btn"
        aria-label={toggleLabel}
        title={toggleLabel}
        onClick={() => update(key, { hideIcon: !hideIcon })}
      >
        {hideIcon ? "🚫" : "👁️"}
      </button>
      <button type="button" className="icon-btn" aria-label="Upravit" onClick={() => onEdit(key)}>
        ✏️
      </button>
      <button type="button" className="icon-btn" aria-label="Smazat" onClick={askToRemove}>
        🗑️
      </button>
    </li>
  );
}
