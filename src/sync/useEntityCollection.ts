import { useMemo } from "react";
import { currentState } from "../state/appState";
import { useAppState } from "../state/useAppState";
import {
  addRecord,
  type CollectionName,
  recordsOf,
  removeRecord,
  updateRecord,
} from "./entityRecords";
import type { CollectionRecords } from "./entityRegistry";
import { applyChange } from "./pendingChanges";

/** The records of one kind, with changes that reach the device first and the server later. */
export function useEntityCollection<N extends CollectionName>(name: N) {
  const items = useAppState((state) => recordsOf(state, name));
  const operations = useMemo(() => {
    return {
      add(fields: Partial<CollectionRecords[N]>): string {
        const change = addRecord(currentState(), name, fields);
        applyChange(change);
        return change.id;
      },
      update: (id: string, patch: Partial<CollectionRecords[N]>) =>
        applyChange(updateRecord(currentState(), name, id, patch)),
      remove: (id: string) => applyChange(removeRecord(currentState(), name, id)),
    };
  }, [name]);
  return { items, ...operations };
}
