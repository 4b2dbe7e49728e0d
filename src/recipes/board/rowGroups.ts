import { flatGroupKey } from "../../lists/rows/boardDrop";
import { standsAsDone } from "../../lists/rows/useHeldRows";
import { categoriesInFirstSeenOrder, categoryOf } from "../../state/listModel/categoryLevels";
import type { Prefs, RecipeIngredient } from "../../state/types";

/** An ingredient, or a step with its text as the name. */
export type BoardRow = RecipeIngredient;

interface View {
  grouped: boolean;
  heldIds: ReadonlySet<string>;
  prefs: Pick<Prefs, "doneToBottom" | "keepEmptyCategories">;
}

/** The top-level rows as the board shows them: the open ones in groups, the done ones below. */
export function rowGroups(top: readonly BoardRow[], { grouped, heldIds, prefs }: View) {
  const isDone = (row: BoardRow) => prefs.doneToBottom && standsAsDone(row, heldIds);
  const open = top.filter((row) => !isDone(row));
  const groups = grouped
    ? categoriesInFirstSeenOrder(top).map((key) => ({
        key,
        items: open.filter((row) => categoryOf(row) === key),
      }))
    : [{ key: flatGroupKey, items: open }];
  return {
    groups: groups.filter(({ items }) => items.length || (grouped && prefs.keepEmptyCategories)),
    done: top.filter(isDone),
  };
}
