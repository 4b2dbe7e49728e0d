import { liveItems } from "../../state/listModel/itemTree";
import type { Recipe, ShoppingList } from "../../state/types";

interface TreeRow {
  id: string;
  parentId?: string | null;
}

export type ExportRow<Row> = Row & { depth: number };

/** Every row behind the one that it stands under. Without that one it counts at the top. */
function inTreeOrder<Row extends TreeRow>(rows: readonly Row[]): ExportRow<Row>[] {
  const ids = new Set(rows.map(({ id }) => id));
  const levels = new Map<string | null, Row[]>();
  for (const row of rows) {
    const parentId = row.parentId && ids.has(row.parentId) ? row.parentId : null;
    levels.set(parentId, [...(levels.get(parentId) ?? []), row]);
  }
  const under = (parentId: string | null, depth: number): ExportRow<Row>[] =>
    (levels.get(parentId) ?? []).flatMap((row) => [{ ...row, depth }, ...under(row.id, depth + 1)]);
  return under(null, 0);
}

export function listExportRows({ items }: Pick<ShoppingList, "items">) {
  return inTreeOrder(liveItems(items).toSorted((a, b) => (a.sortOrder ?? 0) - (b.sortOrder ?? 0)));
}

export function recipeExportRows({ ingredients }: Pick<Recipe, "ingredients">) {
  return inTreeOrder(ingredients.filter(({ removedAt }) => !removedAt));
}
