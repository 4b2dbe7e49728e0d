import { createContext, useContext } from "react";
import type { ListItem, Prefs, SharedUser, ShoppingList } from "../../state/types";
import type { BoardPlaces } from "./useBoardPlaces";
import type { Revealed } from "./useReveal";

type RowAction = (item: ListItem) => void;

/** Settings and actions shared by a board's rows. A missing callback disables its action. */
export interface BoardContextValue {
  prefs: Prefs;
  isBasket: boolean;
  /** In a preview the drag handles are shown but inert. */
  handles: "drag" | "preview" | null;
  /** The selected rows; null outside selection mode. */
  selection: ReadonlySet<string> | null;
  revealed: Revealed | null;
  /** Users for author names; null hides authors. */
  authors: readonly SharedUser[] | null;
  onTap?: RowAction;
  onSelect: RowAction;
  onLongPress?: RowAction;
  onRemove?: RowAction;
  onDetail?: RowAction;
  placeOf: BoardPlaces["placeOf"];
  onPlace: RowAction;
  onSubItems?: (item: ListItem, expanded: boolean) => void;
}

const BoardContext = createContext<BoardContextValue | null>(null);

export const BoardProvider = BoardContext.Provider;

export function useBoard(): BoardContextValue {
  const board = useContext(BoardContext);
  if (!board) throw new Error("useBoard needs a BoardProvider");
  return board;
}

/** Sub-item data for the rows. A context of its own, because it changes with every item. */
export interface RowTree {
  list: ShoppingList;
  /** Undefined when this board doesn't show sub-items inline. */
  isExpanded?: (item: ListItem) => boolean;
  /** Undefined when nothing can be added. */
  onAddSubItems?: (parent: ListItem, names: readonly string[]) => void;
}

const RowTreeContext = createContext<RowTree | null>(null);

export const RowTreeProvider = RowTreeContext.Provider;

export function useRowTree(): RowTree {
  const tree = useContext(RowTreeContext);
  if (!tree) throw new Error("useRowTree needs a RowTreeProvider");
  return tree;
}
