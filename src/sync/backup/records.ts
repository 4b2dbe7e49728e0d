import type { BackupBranch } from "../../state/types";
import { collections, type NestedRecords, nestedEntities } from "../entityRegistry";
import type { SyncedRecord } from "../merge/pendingOps";

/** A record of any kind, with the fields that the rules of a restore look at. */
export interface BackupRecord extends SyncedRecord {
  name?: string;
  text?: string;
  notes?: string;
  parentId?: string | null;
  folderId?: string | null;
  createdAt?: string;
  addr?: string;
  lat?: number | null;
  lng?: number | null;
  sharedBy?: string | null;
  locked?: boolean;
  fav?: boolean;
  order?: number | null;
}

/** In this order, because lists and recipes refer to folders. */
export const branchEntities = {
  folders: "folder",
  lists: "list",
  recipes: "recipe",
  mapPlaces: "mapPlace",
  stores: "store",
} as const satisfies Record<BackupBranch, string>;

export const backupBranches = Object.keys(branchEntities) as BackupBranch[];

export type BranchEntity = (typeof branchEntities)[BackupBranch];
export type BackupEntity = BranchEntity | keyof NestedRecords;

export const backupRegistry = { ...collections, ...nestedEntities };

/** The kinds of rows that a list or recipe holds. */
export const rowKinds = (entity: BranchEntity) =>
  (Object.keys(nestedEntities) as (keyof NestedRecords)[])
    .filter((kind) => nestedEntities[kind].nested.parent === entity)
    .map((kind) => {
      const { arrayKey } = nestedEntities[kind].nested;
      const rowsOf = (owner: object = {}): BackupRecord[] => Reflect.get(owner, arrayKey) ?? [];
      return { kind, arrayKey, rowsOf };
    });
