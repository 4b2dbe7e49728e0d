import { categoryNamed } from "../../catalogue/categoryNamed";
import { categoryOf } from "../../state/listModel/categoryLevels";
import type { ItemCategory, ListItem } from "../../state/types";
import type { SuggestedCategory } from "../../sync/calls/aiAssist";
import type { CategoryAssignment } from "../rules/categorySections";

/** Turns the server's suggestions into category changes and the categories to create for them. */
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
