import { isSameName, tasksCategory, unassignedCategory } from "../../catalogue/categories";
import { iconForCategoryName } from "../../catalogue/iconForCategoryName";
import { newClientId } from "../../state/ids";
import { categoryOf } from "../../state/listModel/categoryLevels";
import type { ItemCategory, ListItem } from "../../state/types";
import type { SuggestedCategory } from "../../sync/calls/aiAssist";
import { capitalize } from "../../utils/capitalize";
import type { CategoryAssignment } from "../rules/categorySections";

/** Which items go to another category, and which categories have to be made for them. */
export function assignedCategories(
  items: readonly ListItem[],
  suggestions: readonly SuggestedCategory[],
  categories: readonly ItemCategory[],
): { assignments: CategoryAssignment[]; missing: ItemCategory[] } {
  const known = [...categories];
  const assignments: CategoryAssignment[] = [];
  for (const { id, category } of suggestions) {
    const item = items.find((candidate) => candidate.id === id);
    const target = categoryNamed(category.trim(), known);
    if (!item || categoryOf(item) === target.key) continue;
    assignments.push({ itemId: id, category: target.key });
    if (!known.some(({ key }) => key === target.key)) known.push(target);
  }
  return { assignments, missing: known.slice(categories.length) };
}

function categoryNamed(text: string, known: readonly ItemCategory[]): ItemCategory {
  const isMeant = ({ key, name }: ItemCategory) => isSameName(key, text) || isSameName(name, text);
  if (!text || isMeant(unassignedCategory)) return unassignedCategory;
  const found = [...known, tasksCategory].find(isMeant);
  if (found) return found;
  return { key: newClientId("c"), name: capitalize(text), iconName: iconForCategoryName(text) };
}
