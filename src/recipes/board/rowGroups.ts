import { shownCategoryOf } from "../../catalogue/categories";
import { flatGroupKey } from "../../lists/rows/boardDrop";
import { standsAsDone } from "../../lists/rows/useHeldRows";
import type { ItemCategory, Prefs, RecipeIngredient } from "../../state/types";

/** An ingredient, or a step with its text as the name. */
export type BoardRow = RecipeIngredient;

interface View {
  grouped: boolean;
  heldToggleIds: ReadonlySet<string>;
  categories: Readonly<Record<string, ItemCategory>>;
  prefs: Pick<Prefs, "doneToBottom" | "keepEmptyCategories">;
}

/** The top-level rows as the board shows them: the open ones in groups, the done ones below. */
export function rowGroups(
  top: readonly BoardRow[],
  { grouped, heldToggleIds, categories, prefs }: View,
) {
  const keyOf = (row: BoardRow) => shownCategoryOf(row, categories);
  const isDone = (row: BoardRow) => prefs.doneToBottom && standsAsDone(row, heldToggleIds);
  const open = top.filter((row) => !isDone(row));
  const groups = grouped
    ? [...new Set(top.map(keyOf))].map((key) => ({
        key,
        items: open.filter((row) => keyOf(row) === key),
      }))
    : [{ key: flatGroupKey, items: open }];
  return {
    groups: groups.filter(({ items }) => items.length || (grouped && prefs.keepEmptyCategories)),
    done: top.filter(isDone),
  };
}
