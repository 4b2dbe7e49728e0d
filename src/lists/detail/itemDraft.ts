import { normalizeDtoColor } from "../../state/colors";
import { categoryOf } from "../../state/listModel/categoryLevels";
import type { ListItem } from "../../state/types";
import type { ItemForm } from "../editor/itemForm";
import type { ItemChange } from "../rules/itemChanges";

/** The item fields that the dialog edits. */
export type ItemDraft = Pick<ItemForm, "name" | "notes" | "category" | "color">;

export function draftOfItem(item: ListItem): ItemDraft {
  return {
    name: item.name,
    notes: item.notes ?? "",
    category: categoryOf(item),
    color: normalizeDtoColor(item.color),
  };
}

/** The patch that the edits apply to the item's current state. A blank name is ignored. */
export function changeOfDraft(
  item: ListItem,
  edits: Partial<ItemDraft>,
  hasPlace: boolean,
): ItemChange {
  const before = draftOfItem(item);
  const { notes, category, color } = edits;
  const name = edits.name?.trim();
  const change: ItemChange = {};
  if (name && name !== before.name) change.name = name;
  if (notes !== undefined && notes !== before.notes) change.notes = notes;
  // A place's category is its map symbol.
  if (category && category !== before.category && !hasPlace) change.category = category;
  if (color !== undefined && color !== before.color) change.color = color;
  return change;
}
