import { ChevronUp } from "lucide-react";
import { CategoryIcon } from "../../catalogue/CategoryIcon";
import { ProductIcon } from "../../catalogue/ProductIcon";
import { useCategoryMap } from "../../catalogue/useCategories";
import type { ItemCategory } from "../../state/types";
import { Row } from "./parts";
import "./CategoryGroup.css";

export interface SampleItem {
  id: string;
  name: string;
  qty?: string;
}

export const dairyItems: SampleItem[] = [
  { id: "scene-milk", name: "Mléko", qty: "2 ks" },
  { id: "scene-butter", name: "Máslo", qty: "1 ks" },
  { id: "scene-yogurt", name: "Bílý jogurt", qty: "1 ks" },
];

/** The user's own version of a category, with their name and icon for it. */
export function useSceneCategory(key: string, fallback?: ItemCategory): ItemCategory | undefined {
  const categories = useCategoryMap();
  return categories[key] ?? fallback ?? categories.ostatni;
}

interface GroupProps {
  category: ItemCategory | undefined;
  items: readonly SampleItem[];
  /** How many rows are ticked, from the top. */
  ticked?: number;
  rowsEnter?: boolean;
}

export function ItemRows({ category, items, ticked = 0, rowsEnter }: GroupProps) {
  return (
    <div className="scene-pane">
      {items.map(({ id, name, qty }, position) => (
        <Row
          key={id}
          itemId={id}
          icon={<ProductIcon name={name} category={category} />}
          name={name}
          meta={qty}
          done={position < ticked}
          enters={rowsEnter}
        />
      ))}
    </div>
  );
}

export function CategoryGroup(props: GroupProps) {
  const { category, items } = props;
  return (
    <div>
      <div className="scene-group-head">
        <span className="scene-icon" aria-hidden>
          <CategoryIcon category={category} />
        </span>
        <b>{category?.name}</b>
        {items.length}
        <ChevronUp />
      </div>
      <ItemRows {...props} />
    </div>
  );
}
