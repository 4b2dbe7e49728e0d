import { DndContext, useDndContext } from "@dnd-kit/core";
import { useEffect } from "react";
import { useCategoryMap } from "../../catalogue/useCategories";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { childItems, itemById, liveItemById } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { type DragGroup, groupUnder } from "../rows/boardDrop";
import { CategorySection } from "../rows/CategorySection";
import type { useBoardDrag } from "../rows/useBoardDrag";
import { type RowTree, RowTreeProvider, useBoard } from "./BoardContext";
import type { BoardGroup, BoardOrder } from "./boardOrder";
import { DraggedRow } from "./DraggedRow";
import { RowGroup } from "./RowGroup";
import { useCategoryActions } from "./useCategoryActions";
import { useDropItem } from "./useDropItem";

interface BoardGroupsProps {
  parentId: string | null;
  order: BoardOrder;
  heldIds: ReadonlySet<string>;
  tree: RowTree;
  /** Rows that are drawn even where nobody sees them. */
  pinnedIds: ReadonlySet<string>;
  folded: Readonly<Record<string, boolean>>;
  onFold: (key: string, folded: boolean) => void;
  /** Whether categories can be changed; a preview only shows that there is something to do. */
  categoryTools: "all" | "preview" | "none";
  dragging: ReturnType<typeof useBoardDrag>;
}

/** The rows of a board in their groups, and the dragging among them. */
export function BoardGroups(props: BoardGroupsProps) {
  const { parentId, heldIds, tree, pinnedIds, folded, onFold, categoryTools, dragging } = props;
  const { list, isExpanded } = tree;
  const { prefs } = useBoard();
  const categories = useCategoryMap();
  const categoryActions = useCategoryActions(list.id, parentId);

  const { drag, dragContext } = dragging;
  const lifted = drag?.groups;
  const order = lifted ? { ...props.order, groups: asLifted(lifted, list) } : props.order;
  const onDrop = useDropItem({ list, parentId, order, heldIds, isExpanded });
  const lift = (id: string) => {
    const groups = order.groups.map(({ key, items }) => ({
      key,
      ids: items.map((item) => item.id),
    }));
    if (groupUnder(groups, id)) return { depth: 0, groups };
    return { depth: depthUnder(parentId, id, list), groups: null };
  };

  const listClass = prefs.joinedItems ? "pane items-joined" : "items-apart";
  const firstIds = rowsOfFirstScreen(props.order, tree);
  const rows = ({ key, items }: BoardGroup, movable = true) => {
    const room = drag?.target?.key === key ? { from: drag.target.index, gap: drag.gap } : undefined;
    return (
      <div key={key} className={listClass} style={{ paddingBottom: room?.gap }}>
        <RowGroup
          id={key}
          items={items}
          firstIds={firstIds}
          pinnedIds={lifted ? new Set([drag.activeId]) : pinnedIds}
          movable={movable}
          room={room}
        />
      </div>
    );
  };

  return (
    <RowTreeProvider value={lifted ? { ...tree, isExpanded: undefined } : tree}>
      <DndContext {...dragContext({ lift, onDrop })}>
        {order.grouped
          ? order.groups.map((group) => (
              <CategorySection
                key={group.key}
                groupKey={group.key}
                category={categories[group.key] ?? categories[otherCategory]}
                count={group.items.length}
                open={!folded[group.key]}
                onFold={onFold}
                tools={categoryTools}
                {...categoryActions}
              >
                {!(lifted && folded[group.key]) && rows(group)}
              </CategorySection>
            ))
          : order.groups.map((group) => rows(group))}
        {order.done.length > 0 && (
          <div className="done-rows">{rows({ key: "done", items: order.done }, false)}</div>
        )}
        <DraggedRow drag={drag} list={list} />
        {lifted && <MeasureAgain after={drag.target?.key} />}
      </DndContext>
    </RowTreeProvider>
  );
}

/** Rows have moved when sub-items were put out of the way, and when a group makes room. */
function MeasureAgain({ after }: { after: string | undefined }) {
  const { measureDroppableContainers } = useDndContext();
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => measureDroppableContainers([]), [after, measureDroppableContainers]);
  return null;
}

/** As many as the tallest phone shows. */
const firstLines = 16;

/** The rows that fill a screen with what stands under them. */
function rowsOfFirstScreen({ groups, done }: BoardOrder, tree: RowTree): ReadonlySet<string> {
  const ids = new Set<string>();
  let lines = 0;
  for (const item of [...groups.flatMap(({ items }) => items), ...done]) {
    if (lines >= firstLines) break;
    ids.add(item.id);
    lines += 1 + (tree.isExpanded?.(item) ? childItems(tree.list.items, item.id).length : 0);
  }
  return ids;
}

/** Groups as they were when a row was lifted, with what their rows have become since. */
function asLifted(groups: readonly DragGroup[], list: ShoppingList): BoardGroup[] {
  return groups.map(({ key, ids }) => ({
    key,
    items: ids.flatMap((id) => liveItemById(list.items, id) ?? []),
  }));
}

function depthUnder(parentId: string | null, id: string, { items }: ShoppingList): number {
  let depth = 0;
  let above = itemById(items, id)?.parentId ?? null;
  while (above && above !== parentId && depth < 20) {
    depth++;
    above = itemById(items, above)?.parentId ?? null;
  }
  return depth;
}
