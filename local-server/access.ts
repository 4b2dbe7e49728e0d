import { randomBytes } from "node:crypto";
import type { Database } from "./database.ts";
import type { Context } from "./operation.ts";
import { accounts } from "./records/accounts.ts";
import { families } from "./records/families.ts";
import { forbidden, found, notFound, Refusal } from "./refusal.ts";

/** What decides who sees a list, a recipe or a user's map. */
export interface Shared {
  ownerUserId: string;
  familyIds: number[];
  shareToken: string | null;
  /** Those who accepted the link. */
  linkUserIds: string[];
  /** Those who left, although a family would give them access. */
  hiddenUserIds: string[];
  deletedDate?: string | null;
}

export function unshared(ownerUserId: string): Shared {
  return { ownerUserId, familyIds: [], shareToken: null, linkUserIds: [], hiddenUserIds: [] };
}

/** The families that a record is shared with: those that still exist and still have its owner. */
function familiesOf(db: Database, record: Shared) {
  return record.familyIds
    .flatMap((id) => families(db).get(id) ?? [])
    .filter((family) => family.memberUserIds.includes(record.ownerUserId));
}

/** Everyone who sees a record, the owner first. Every check of rights and every event starts here. */
export function viewersOf(db: Database, record: Shared): string[] {
  if (record.deletedDate) return [record.ownerUserId];
  const members = familiesOf(db, record).flatMap((family) => family.memberUserIds);
  const others = [...members, ...record.linkUserIds].filter(
    (userId) => !record.hiddenUserIds.includes(userId) && accounts(db).has("userId", userId),
  );
  return [...new Set([record.ownerUserId, ...others])];
}

export function sees({ db, caller }: Context, record: Shared): boolean {
  return viewersOf(db, record).includes(caller.userId);
}

/** The record if the caller sees it. One in another user's trash counts as deleted. */
export function visible<Row extends Shared>(context: Context, record: Row | undefined): Row {
  const row = found(record);
  if (sees(context, row)) return row;
  throw row.deletedDate ? notFound() : forbidden();
}

/** The record if the caller owns it. */
export function owned<Row extends { ownerUserId: string }>(
  { caller }: Context,
  record: Row | undefined,
): Row {
  const row = found(record);
  if (row.ownerUserId !== caller.userId) throw forbidden();
  return row;
}

/** The record, unless it is unknown or in the trash. */
export function live<Row extends { deletedDate?: string | null }>(record: Row | undefined): Row {
  return found(record?.deletedDate ? undefined : record);
}

/** The record that a share link leads to. */
export function linked<Row extends { deletedDate?: string | null }>(record: Row | undefined): Row {
  if (record && !record.deletedDate) return record;
  throw new Refusal(404, "Odkaz už neplatí.");
}

/** The record if it is in the trash: what another device has restored meanwhile is not purged. */
export function trashed<Row extends { deletedDate?: string | null }>(record: Row): Row {
  return found(record.deletedDate ? record : undefined);
}

/** What replies say about the sharing of a record, as one user sees it. */
export function sharingDto(db: Database, record: Shared, userId: string | null) {
  const familyIds = familiesOf(db, record).map((family) => family.id);
  const viewers = viewersOf(db, record);
  return {
    ownerUserId: record.ownerUserId,
    ownerName: ownerNameFor(db, record, userId),
    familyIds,
    isShared: familyIds.length > 0 || viewers.length > 1,
    hasShareLink: record.shareToken !== null,
    sharedWithUserIds: viewers.filter((viewer) => viewer !== userId),
  };
}

/** Null for the owner: the app reads a name as "shared to me". */
export function ownerNameFor(db: Database, record: { ownerUserId: string }, userId: string | null) {
  if (record.ownerUserId === userId) return null;
  return found(accounts(db).find("userId", record.ownerUserId)).name;
}

/** The `users` of a reply: all who see any of the records, except the one who asks. */
export function usersDto(db: Database, records: Shared[], askingUserId: string | null) {
  const viewers = new Set(records.flatMap((record) => viewersOf(db, record)));
  return profilesOf(
    db,
    [...viewers].filter((userId) => userId !== askingUserId),
  );
}

/** These users as others see them, with their photos. */
export function profilesOf(db: Database, userIds: string[]) {
  return userIds
    .flatMap((userId) => accounts(db).find("userId", userId) ?? [])
    .map(({ userId, name, avatar }) => ({ userId, name, avatar }));
}

export const newToken = () => randomBytes(16).toString("hex");

// Each of the following gives the changes to store, the same for lists, recipes and maps.

/** Shares with one of the caller's families or stops that; null stops it for all. */
export function familyShared(
  { db, caller }: Context,
  record: Shared,
  { familyId, shared }: { familyId: number | null; shared: boolean },
): Partial<Shared> {
  const others = record.familyIds.filter((id) => familyId !== null && id !== familyId);
  if (!shared) return { familyIds: others };
  if (familyId === null) throw new Refusal(400, "Vyber rodinu, se kterou chceš sdílet.");
  const { memberUserIds } = found(families(db).get(familyId));
  if (!memberUserIds.includes(caller.userId)) throw forbidden();
  return {
    familyIds: [...others, familyId],
    hiddenUserIds: record.hiddenUserIds.filter((userId) => !memberUserIds.includes(userId)),
  };
}

export function linkAccepted(context: Context, record: Shared): Partial<Shared> {
  if (sees(context, record)) return {};
  const { userId } = context.caller;
  return {
    linkUserIds: [...record.linkUserIds, userId],
    hiddenUserIds: record.hiddenUserIds.filter((hidden) => hidden !== userId),
  };
}

export function shareLeft(context: Context, record: Shared): Partial<Shared> {
  const { userId } = context.caller;
  if (record.ownerUserId === userId) throw new Refusal(400, "Vlastník nemůže sdílení opustit.");
  // Also from the trash, or a restore would bring the record back to somebody who has left.
  if (!sees(context, { ...record, deletedDate: null })) return {};
  return {
    linkUserIds: record.linkUserIds.filter((member) => member !== userId),
    hiddenUserIds: [...record.hiddenUserIds, userId],
  };
}
