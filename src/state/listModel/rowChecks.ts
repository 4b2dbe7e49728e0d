import type { Rows, RowTree, TreeRow } from "../../utils/rowTree";

/** New `checked` values by row id. */
export type Checks = Map<string, boolean>;

/** The rules for cascading ticks, for any kind of row tree. */
export function rowChecks<Row extends TreeRow>(tree: RowTree<Row>) {
  /**
   * A parent is ticked exactly when all its children are. Adds the resulting changes, from the
   * given parent upwards, to `checks`.
   */
  function propagateParentChecks(
    rows: Rows<Row>,
    parentId: string | null | undefined,
    checks: Checks = new Map(),
  ): Checks {
    const isChecked = (row: Row) => checks.get(row.id) ?? Boolean(row.checked);
    for (
      let parent = tree.liveById(rows, parentId);
      parent;
      parent = tree.liveById(rows, parent.parentId)
    ) {
      const children = tree.children(rows, parent.id);
      const checked = children.every(isChecked);
      if (!children.length || checked === isChecked(parent)) break;
      checks.set(parent.id, checked);
    }
    return checks;
  }

  /** What toggling a row changes: the row, its descendants and its ancestors. */
  function cascadeRowCheck(rows: Rows<Row>, row: Row): Checks {
    const checked = !row.checked;
    const differing = tree
      .descendants(rows, row.id)
      .filter((below) => Boolean(below.checked) !== checked);
    const checks: Checks = new Map([row, ...differing].map(({ id }) => [id, checked]));
    return propagateParentChecks(rows, row.parentId, checks);
  }

  return { propagateParentChecks, cascadeRowCheck };
}
