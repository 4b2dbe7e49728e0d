import { newClientId } from "../state/ids";
import type { AppState } from "../state/types";
import { type CollectionRecords, collections } from "./entityRegistry";
import type { StateChange } from "./pendingChanges";
import { recordOp } from "./recordOps";
import { makeSyncOp } from "./syncOp";

export type CollectionName = keyof CollectionRecords;

export function recordsOf<N extends CollectionName>(state: AppState, name: N) {
  // The table ties each name to its records; the compiler can't follow that through N.
  return state[collections[name].stateKey] as unknown as CollectionRecords[N][];
}

function withRecords<N extends CollectionName>(
  state: AppState,
  name: N,
  records: CollectionRecords[N][],
): AppState {
  return { ...state, [collections[name].stateKey]: records };
}

/** Puts a new record at the end of its collection. */
export function addRecord<N extends CollectionName>(
  state: AppState,
  name: N,
  fields: Partial<CollectionRecords[N]>,
): StateChange & { id: string } {
  const { idPrefix, newDefaults, toCreate } = collections[name];
  const record = { id: newClientId(idPrefix), ...newDefaults, ...fields } as CollectionRecords[N];
  const { id } = record;
  return {
    id,
    state: withRecords(state, name, [...recordsOf(state, name), record]),
    ops: [makeSyncOp({ type: "create", entity: name, clientId: id, payload: toCreate(record) })],
  };
}

export function updateRecord<N extends CollectionName>(
  state: AppState,
  name: N,
  id: string,
  patch: Partial<CollectionRecords[N]>,
): StateChange {
  const records = recordsOf(state, name);
  const record = records.find((candidate) => candidate.id === id);
  if (!record) return { state };
  const changed = records.map((other) => (other === record ? { ...record, ...patch } : other));
  return {
    state: withRecords(state, name, changed),
    ops: recordOp("update", name, record, collections[name].toUpdate(patch)),
  };
}

export function removeRecord<N extends CollectionName>(
  state: AppState,
  name: N,
  id: string,
): StateChange {
  const records = recordsOf(state, name);
  const record = records.find((candidate) => candidate.id === id);
  if (!record) return { state };
  const others = records.filter((other) => other !== record);
  return {
    state: withRecords(state, name, others),
    ops: [makeSyncOp({ type: "delete", entity: name, clientId: id, serverId: record.serverId })],
  };
}
