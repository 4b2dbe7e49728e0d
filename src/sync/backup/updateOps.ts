import { basketId } from "../../state/listConstants";
import type { Folder } from "../../state/types";
import { isOwnRecord } from "../localMode/localCopies";
import {
  folderFromDto,
  ingredientFromDto,
  itemFromDto,
  listFromDto,
  mapPlaceFromDto,
  recipeFromDto,
  recipeStepFromDto,
  serverLocalId,
  storeFromDto,
} from "../mappers";
import { type Payload, valueOrClear } from "../payloads/fields";
import { folderOp, recordOp } from "../recordOps";
import type { SyncOp } from "../syncOp";
import { type BackupEntity, type BackupRecord, backupRegistry } from "./records";

/** What the fields that a stored record lacks stand for. */
const blanks: Record<BackupEntity, object> = {
  folder: folderFromDto({}),
  list: listFromDto({}),
  item: itemFromDto({}),
  recipe: recipeFromDto({}),
  recipeIngredient: ingredientFromDto({}),
  recipeStep: recipeStepFromDto({}),
  mapPlace: mapPlaceFromDto({}),
  store: storeFromDto({}, []),
};

/** All fields of a record as an update would send them, without photos, which aren't in the file. */
function fullPayload(entity: BackupEntity, record: BackupRecord): Payload {
  const { newDefaults, toUpdate } = backupRegistry[entity];
  const defaults: Payload = { ...newDefaults };
  const fields = Object.entries({ ...blanks[entity], ...record }).map(([field, value]) => [
    field,
    value ?? defaults[field] ?? (value === null ? null : ""),
  ]);
  const { photos: _, ...payload } = (toUpdate as (patch: object) => Payload)(
    Object.fromEntries(fields),
  );
  // Small is what null means, but the merge would keep another size over null.
  if ("countdownSize" in payload) payload.countdownSize ??= "s";
  return payload;
}

/** To the server, null in these fields means "unchanged". */
const flagged = ["remindAt", "remindRepeatUntil", "timeMinutes", "servings"];

const ownersFields = /^(isLocked|remind|clearRemind)/;

/** The update that gives a record of the account the values of the backup, if they differ. */
export function updateOps(
  entity: BackupEntity,
  record: BackupRecord,
  account: BackupRecord,
): SyncOp[] {
  const current = fullPayload(entity, account);
  const text = (value: unknown) => JSON.stringify(value ?? "");
  const changes: Payload = {};
  for (const [field, value] of Object.entries(fullPayload(entity, record))) {
    if (text(value) === text(current[field])) continue;
    if (!isOwnRecord(account) && ownersFields.test(field)) continue;
    Object.assign(changes, { [field]: value });
    if (value === null && flagged.includes(field))
      Object.assign(changes, valueOrClear(field, null));
  }
  return recordOp("update", entity, record, changes);
}

/** The same for the folder, favourite and order that each user gives a list or recipe. */
export function personalOps(
  entity: BackupEntity,
  record: BackupRecord,
  account: BackupRecord,
  folders: readonly Folder[],
): SyncOp[] {
  if (entity !== "list" && entity !== "recipe") return [];
  const folder = folders.find(({ id }) => id === record.folderId);
  const folderId = serverLocalId(folder?.serverId);
  // A new folder gets its records once it is created.
  const isFiled = folder ? !folderId || folderId === account.folderId : !account.folderId;
  const filing = isFiled ? [] : [folderOp(`${entity}Folder`, record, folder?.id ?? null, folders)];
  if (entity === "recipe" || record.id === basketId) return filing;

  const { fav = false, order } = record;
  const isFavorite = fav === Boolean(account.fav) ? undefined : fav;
  return [
    ...filing,
    ...(isFavorite === undefined ? [] : recordOp("update", "listFavorite", record, { isFavorite })),
    ...(order == null || order === account.order
      ? []
      : recordOp("update", "listOrder", record, { sortOrder: order })),
  ];
}
