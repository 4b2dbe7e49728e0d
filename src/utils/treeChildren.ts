interface TreeRow {
  id: string;
  parentId?: string | null;
  removedAt?: number | null;
}

/** The live rows under a parent, or on the top level, where those without a live parent stand too. */
export function treeChildren<Row extends TreeRow>(
  rows: readonly Row[] | null | undefined,
  parentId: string | null,
): Row[] {
  const live = (rows ?? []).filter((row) => !row.removedAt);
  const ids = new Set(live.map((row) => row.id));
  return live.filter((row) => {
    const parent = row.parentId && ids.has(row.parentId) ? row.parentId : null;
    return parent === parentId;
  });
}
