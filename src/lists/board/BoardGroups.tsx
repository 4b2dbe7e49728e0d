import { DndContext } from "@dnd-kit/core";
import { useCategoryMap } from "../../catalogue/useCategories";
import { InlineActions } from "../../shell/controls/InlineActions";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { childItems, itemById, liveItemById } from "../../state/listModel/itemTree";
import type { ShoppingList } from "../../state/types";
import { groupUnder } from "../rows/boardDrop";
import { CategorySection } from "../rows/CategorySection";
import { asLifted, dragGroupsOf, MeasureAgain, roomInGroup } from "../rows/dragParts";
import type { useBoardDrag } from "../rows/useBoardDrag";
import { type RowTree, RowTreeProvider, useBoard } from "./BoardContext";
import type { BoardGroup, BoardOrder } from "./boardOrder";
import { CategoryTools } from "./CategoryTools";
import { DraggedRow } from "./DraggedRow";
import { RowGroup } from "./RowGroup";
import { useCategoryActions } from "./useCategoryActions";
import { useDropItem } from "./useDropItem";

interface BoardGroupsProps {
  parentId: string | null;
  order: BoardOrder;
  heldToggleIds: ReadonlySet<string>;
  tree: RowTree;
  /** Rows that stay rendered while off screen. */
  pinnedIds: ReadonlySet<string>;
  folded: Readonly<Record<string, boolean>>;
  onFold: (key: string, folded: boolean) => void;
  /** "preview" shows the category tools disabled. */
  categoryTools: "all" | "preview" | "none";
  dragging: ReturnType<typeof useBoardDrag>;
}

/** A board's rows in their groups, with drag and drop. */
export function BoardGroups(props: BoardGroupsProps) {
  const { parentId, heldToggleIds, tree, pinnedIds, folded, onFold, categoryTools, dragging } =
    props;
  const { list, isExpanded } = tree;
  const { prefs } = useBoard();
  const categories = useCategoryMap();
  const categoryActions = useCategoryActions(list.id, parentId);

  const { drag, dragContext } = dragging;
  const lifted = drag?.groups;
  const order = lifted
    ? { ...props.order, groups: asLifted(lifted, (id) => liveItemById(list.items, id)) }
    : props.order;
  const onDrop = useDropItem({ list, parentId, order, heldToggleIds, isExpanded });
  const lift = (id: string) => {
    const groups = dragGroupsOf(order.groups);
    if (groupUnder(groups, id)) return { depth: 0, groups };
    return { depth: depthUnder(parentId, id, list), groups: null };
  };

  const nameOf = (id: string) => (itemById(list.items, id) ?? categories[id])?.name;

  const listClass = prefs.joinedItems ? "pane items-joined" : "items-apart";
  const firstIds = rowsOfFirstScreen(props.order, tree);
  const rows = ({ key, items }: BoardGroup, movable = true) => {
    const room = roomInGroup(drag, key);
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

  const section = (group: BoardGroup) => {
    const { key, items } = group;
    const category = categories[key] ?? categories[otherCategory];
    const editable = categoryTools === "all";
    return (
      <CategorySection
        key={key}
        groupKey={key}
        category={category}
        count={items.length}
        open={!folded[key]}
        onFold={onFold}
        tools={
          editable ? (
            <CategoryTools groupKey={key} name={category?.name ?? ""} {...categoryActions} />
          ) : (
            categoryTools === "preview" && <InlineActions actions={[]} disabled />
          )
        }
        emptyHint={
          editable ? (
            <button type="button" className="drop-hint" onClick={() => categoryActions.onAdd(key)}>
              Přetáhni sem položku · klepni pro přidání
            </button>
          ) : (
            <p className="drop-hint">Přetáhni sem položku</p>
          )
        }
      >
        {!(lifted && folded[key]) && rows(group)}
      </CategorySection>
    );
  };

  return (
    <RowTreeProvider value={lifted ? { ...tree, isExpanded: undefined } : tree}>
      <DndContext {...dragContext({ lift, onDrop, nameOf })}>
        {order.grouped ? order.groups.map(section) : order.groups.map((group) => rows(group))}
        {order.done.length > 0 && (
          <div className="done-rows">{rows({ key: "done", items: order.done }, false)}</div>
        )}
        <DraggedRow drag={drag} list={list} />
        {lifted && <MeasureAgain after={drag.target?.key} />}
      </DndContext>
    </RowTreeProvider>
  );
}

/** Enough rows to fill an ordinary phone. What else is in view follows with the next frame. */
const firstLines = 10;

/** The rows needed to fill the first screen, counting their inline sub-items. */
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

function depthUnder(parentId: string | null, id: string, { items }: ShoppingList): number {
  let depth = 0;
  let above = itemById(items, id)?.parentId ?? null;
  while (above && above !== parentId && depth < 20) {
    depth++;
    above = itemById(items, above)?.parentId ?? null;
  }
  return depth;
}
