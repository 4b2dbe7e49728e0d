/*
 * Draws one category as a table row with its icon, name, actions and number of items. Only the
 * visibility toggle writes to the shared categories itself; editing and removing are passed to the
 * parent through callbacks without arguments, so the parent has to bind them to this category. The
 * count comes from outside as well, and the row merely words it.
 */
import { Eye, EyeOff, Pencil, Trash } from "lucide-react";
import { AnimatedRow } from "../shell/ds/animation";
import { IconButton } from "../shell/ds/buttons";
import "../shell/ds/rows.css";
import type { ItemCategory } from "../state/types";
import { counted } from "../utils/counted";
import { CategoryIcon } from "./CategoryIcon";
import "./CategoryTableRow.css";
import { categoryOperations } from "./useCategories";

interface CategoryTableRowProps {
  category: ItemCategory;
  itemCount: number;
  /**
   * Called by the name button as well as by the pencil.
   */
  onEdit: () => void;
  /**
   * Called straight from the click. The row asks nothing first, so a confirmation is up to the
   * caller.
   */
  onRemove: () => void;
}

/** A category row of desktop-v2. The name button's hit area covers the whole row. */
export function CategoryTableRow({ category, itemCount, onEdit, onRemove }: CategoryTableRowProps) {
  const { key, name, hideIcon } = category;
  // ignoreHidden keeps a hidden icon in the row, marked by is-hidden, so that it can be recognised
  // and shown again. The count needs three word forms because Czech uses different ones after 1,
  // after 2 to 4, and after 5.
  return (
    <AnimatedRow className="ds-row category-table-row">
      <span className={hideIcon ? "ds-emoji is-hidden" : "ds-emoji"}>
        <CategoryIcon category={category} ignoreHidden />
      </span>
      <button type="button" className="ds-row__name" onClick={onEdit}>
        {name}
      </button>
      <span className="ds-row__actions">
        <IconButton
          icon={hideIcon ? <EyeOff /> : <Eye />}
          label={hideIcon ? "Zobrazit ikonu" : "Skrýt ikonu"}
          onClick={() => categoryOperations.update(key, { hideIcon: !hideIcon })}
        />
        <IconButton icon={<Pencil />} label="Upravit" onClick={onEdit} />
        <IconButton icon={<Trash />} label="Smazat" onClick={onRemove} />
      </span>
      <span className="ds-muted ds-number category-table-row__count">
        {counted(itemCount, "položka", "položky", "položek")}
      </span>
    </AnimatedRow>
  );
}
