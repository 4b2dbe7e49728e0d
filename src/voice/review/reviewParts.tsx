import type { ReactNode } from "react";
import { ProductIcon } from "../../catalogue/ProductIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { countedServings, maxDishServings } from "../dictation/dishes";
import "./reviewParts.css";
import type { ReviewedDish } from "./useDishServings";

/** The name of a dish with its servings stepper. */
export function DishHead({ dish, servings, setServings }: Omit<ReviewedDish, "rows">) {
  const step = (by: number) => setServings(Math.min(maxDishServings, Math.max(1, servings + by)));
  return (
    <div className="review-head">
      <h3>
        <span aria-hidden>🍳</span> {dish}
      </h3>
      <div className="review-servings">
        <button
          type="button"
          className="icon-btn"
          aria-label="O porci méně"
          disabled={servings <= 1}
          onClick={() => step(-1)}
        >
          −
        </button>
        <output>{countedServings(servings)}</output>
        <button
          type="button"
          className="icon-btn"
          aria-label="O porci víc"
          disabled={servings >= maxDishServings}
          onClick={() => step(1)}
        >
          +
        </button>
      </div>
    </div>
  );
}

export function ItemPicture({ item }: { item: ParsedCartItem }) {
  const category = useCategoryMap()[item.category ?? ""];
  return (
    <span className="review-row__picture" aria-hidden>
      <ProductIcon name={item.name} category={category} />
    </span>
  );
}

interface TickRowProps {
  ticked: boolean;
  /** Struck through: this row is not going to be added. */
  leftOut: boolean;
  onToggle: () => void;
  children: ReactNode;
}

export function TickRow({ ticked, leftOut, onToggle, children }: TickRowProps) {
  return (
    <li>
      <button
        type="button"
        className={leftOut ? "review-row is-left-out" : "review-row"}
        aria-pressed={ticked}
        onClick={onToggle}
      >
        {children}
      </button>
    </li>
  );
}

interface ReviewFootProps {
  confirm: string;
  disabled?: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}

export function ReviewFoot({ confirm, disabled, onCancel, onConfirm }: ReviewFootProps) {
  return (
    <div className="sheet-foot review-foot">
      <button type="button" className="btn" onClick={onCancel}>
        Zrušit
      </button>
      <button type="button" className="btn btn--primary" disabled={disabled} onClick={onConfirm}>
        {confirm}
      </button>
    </div>
  );
}
