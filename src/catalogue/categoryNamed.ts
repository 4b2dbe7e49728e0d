import { newClientId } from "../state/ids";
import type { ItemCategory } from "../state/types";
import { capitalize } from "../utils/capitalize";
import { isSameName, tasksCategory, unassignedCategory } from "./categories";
import { iconForCategoryName } from "./iconForCategoryName";

/** The server may answer with a category's key or with its name, in any case. */
export function findCategory(
  text: string,
  categories: readonly ItemCategory[],
): ItemCategory | undefined {
  return categories.find(({ key, name }) => isSameName(key, text) || isSameName(name, text));
}

/** The category that the server means. Unless it is among the known ones, the caller has to add it. */
export function categoryNamed(
  text: string,
  known: readonly ItemCategory[],
  { allowNew = true } = {},
): ItemCategory {
  const found = text && findCategory(text, [unassignedCategory, ...known, tasksCategory]);
  if (found) return found;
  if (!text || !allowNew) return unassignedCategory;
  return { key: newClientId("c"), name: capitalize(text), iconName: iconForCategoryName(text) };
}
