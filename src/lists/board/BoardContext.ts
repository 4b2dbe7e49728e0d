import { createContext, useContext } from "react";
import type { ListItem, Prefs, SharedUser, ShoppingList } from "../../state/types";
import type { BoardPlaces } from "./useBoardPlaces";
import type { Revealed } from "./useReveal";

type RowAction = (item: ListItem) => void;

/** What the rows of a board share. What is absent can't be done on it. */
export interface BoardContextValue {
  prefs: Prefs;
  isBasket: boolean;
  /** In a preview rows have a handle that does nothing. */
  handles: "drag" | "preview" | null;
  /** The selected rows; null outside selection mode. */
  selection: ReadonlySet<string> | null;
  revealed: Revealed | null;
  /** Who may have added the items; null when nobody is to be named. */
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
  if (!board) throw new Error("A row of a board is drawn outside of it");
  return board;
}

/** What stands under the rows of a board. It changes with every item. */
export interface RowTree {
  list: ShoppingList;
  /** Whether a row shows its sub-items; absent when they are not drawn on this board. */
  isExpanded?: (item: ListItem) => boolean;
  /** Absent when nothing can be added. */
  onAddSubItem?: (parent: ListItem, name: string) => void;
}

const RowTreeContext = createContext<RowTree | null>(null);

export const RowTreeProvider = RowTreeContext.Provider;

export function useRowTree(): RowTree {
  const tree = useContext(RowTreeContext);
  if (!tree) throw new Error("Rows are drawn outside of their board");
  return tree;
}
