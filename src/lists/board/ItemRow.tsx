import { ProductIcon } from "../../catalogue/ProductIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import { displayQty } from "../../state/quantities";
import type { ListItem } from "../../state/types";
import { categoryOf, otherCategory } from "../categoryLevels";
import "./ItemRow.css";

interface ItemRowProps {
  item: ListItem;
  depth?: number;
  onToggle?: () => void;
  onDetail?: () => void;
}

export function ItemRow({ item, depth = 0, onToggle, onDetail }: ItemRowProps) {
  const categories = useCategoryMap();
  const category = categories[categoryOf(item)] ?? categories[otherCategory];
  const qty = displayQty(item.qty);
  const classes = ["item-row", item.checked && "is-done", depth > 0 && "is-sub"];
  return (
    <li>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: its name is a button */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: its name is a button */}
      <div
        className={classes.filter(Boolean).join(" ")}
        style={{ "--depth": depth }}
        data-item-id={item.id}
        onClick={onToggle}
      >
        <button
          type="button"
          className="item-lead"
          data-item-detail
          aria-label={`Detail položky ${item.name}`}
          onClick={(event) => {
            event.stopPropagation();
            onDetail?.();
          }}
        >
          <ProductIcon name={item.name} category={category} />
        </button>
        <div className="item-body">
          <button type="button" className="item-name" aria-pressed={Boolean(item.checked)}>
            {item.name}
          </button>
          {qty && (
            <p className="item-meta">
              <span className="qty">{qty}</span>
            </p>
          )}
        </div>
      </div>
    </li>
  );
}
