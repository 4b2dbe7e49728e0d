/*
 * Prefers a picture found by the item's name and leaves the rest of the fallbacks to CategoryIcon.
 */
import type { ItemCategory } from "../state/types";
import { CategoryIcon } from "./CategoryIcon";
import { Picture } from "./Picture";
import { productIconKey } from "./productIconKey";

interface ProductIconProps {
  name?: string | null;
  category?: Partial<ItemCategory> | null;
  className?: string;
}

/** The icon matching an item's name, or else its category's. */
export function ProductIcon({ name, category, className = "emoji" }: ProductIconProps) {
  // An item without a name, or with one that has no picture, goes on to its category.
  const picture = productIconKey(name);
  if (picture) return <Picture name={picture} className={className} />;
  // Hiding a category's icon doesn't blank its items, hence ignoreHidden.
  return <CategoryIcon category={category} className={className} ignoreHidden />;
}
