import { useCallback, useState } from "react";
import type { Rows, RowTree, TreeRow } from "../../utils/rowTree";

/** Which rows are expanded. By default, those that have children. */
export function useExpansion<Row extends TreeRow>(tree: RowTree<Row>, rows: Rows<Row>) {
  const [chosen, setChosen] = useState<Readonly<Record<string, boolean>>>({});

  const isExpanded = (row: Row) => chosen[row.id] ?? tree.children(rows, row.id).length > 0;

  const setExpanded = useCallback(
    (id: string, expanded: boolean) => setChosen((last) => ({ ...last, [id]: expanded })),
    [],
  );

  /** Expands the ancestors of a row, and returns the topmost. */
  const showInTree = (row: Row): Row => {
    const parent = tree.byId(rows, row.parentId);
    if (!parent) return row;
    setExpanded(parent.id, true);
    return showInTree(parent);
  };
  return { isExpanded, setExpanded, showInTree };
}
