import { useMemo } from "react";
import { currentState } from "../state/appState";
import { sortByName } from "../state/nameOrder";
import type { AppState, Folder } from "../state/types";
import { removeRecord } from "../sync/entityRecords";
import { applyChange, type StateChange } from "../sync/pendingChanges";
import { useEntityCollection } from "../sync/useEntityCollection";

function outOfFolder<Row extends { folderId?: string | null }>(rows: Row[], id: string): Row[] {
  if (!rows.some(({ folderId }) => folderId === id)) return rows;
  return rows.map((row) => (row.folderId === id ? { ...row, folderId: null } : row));
}

/** Removes a folder. Its lists and recipes become unfiled. */
export function removeFolder(state: AppState, id: string): StateChange {
  const emptied = {
    ...state,
    lists: outOfFolder(state.lists, id),
    recipes: outOfFolder(state.recipes, id),
  };
  return removeRecord(emptied, "folder", id);
}

/** The folders that group lists and recipes, by name. */
export function useFolders() {
  const { items, add, update } = useEntityCollection("folder");
  const folders = useMemo<Folder[]>(() => sortByName(items), [items]);
  return {
    folders,
    addFolder: add,
    updateFolder: update,
    removeFolder: (id: string) => applyChange(removeFolder(currentState(), id)),
  };
}
