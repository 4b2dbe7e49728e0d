/*
 * Settles what stands for a category: nothing if its icon is hidden, else the picture that the
 * registry gives for its icon name, else its emoji, else a box.
 */
import type { ItemCategory } from "../state/types";
import { Picture } from "./Picture";
import { registryPicture } from "./pictureNames";

interface CategoryIconProps {
  category?: Partial<ItemCategory> | null;
  className?: string;
  /**
   * Draws the icon even if the category hides it.
   */
  ignoreHidden?: boolean;
}

export function CategoryIcon({ category, className = "emoji", ignoreHidden }: CategoryIconProps) {
  if (category?.hideIcon && !ignoreHidden) return null;
  const picture = registryPicture(category?.iconName);
  if (picture) return <Picture name={picture} className={className} />;
  // An empty emoji stays empty here, since ?? falls back to the box only for null or undefined.
  return <span className={className}>{category?.emoji ?? "📦"}</span>;
}
