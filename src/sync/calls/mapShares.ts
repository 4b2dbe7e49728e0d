/*
 * Reads and changes who sees the user's map, and lists the maps others share with the user. The
 * calls that change the user's own sharing resolve to the resulting share, read by the same
 * `ownShareOf` as in `getMapShare`, so a caller can replace its copy without loading again.
 */
import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

/** How the user's own map is shared. Ids are compared as text. */
export interface OwnMapShare {
  familyIds: string[];
  /** Those who came through the link. */
  memberUserIds: string[];
  isShared: boolean;
  hasLink: boolean;
  /** Everybody who sees the map. */
  users: { userId: string; name: string }[];
}

export interface MapSharedToMe {
  ownerUserId: string;
  ownerName: string;
  /** The families through which it is shared. */
  familyIds: string[];
}

type Fields = Record<string, unknown>;

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);
/**
 * Makes 5 and "5" the same id, which comparing as text needs.
 */
const idsOf = (value: unknown) => listOf(value).map(String);
/**
 * Null and undefined give the empty text, which `String` alone would turn into "null" and
 * "undefined".
 */
const textOf = (value: unknown) => String(value ?? "");

async function ask(operation: string, body: object = {}): Promise<Fields> {
  const reply = await api.post(`/api/map-shares/${operation}`, body);
  return isRecord(reply) ? reply : {};
}

function ownShareOf(reply: Fields): OwnMapShare {
  // The users are read from the reply itself, beside `share` and not inside it. Without a share,
  // the result is an unshared map with no ids and no link.
  const share = isRecord(reply.share) ? reply.share : {};
  return {
    familyIds: idsOf(share.familyIds),
    memberUserIds: idsOf(share.memberUserIds),
    isShared: Boolean(share.isShared),
    hasLink: Boolean(share.hasLink),
    users: listOf(reply.users)
      .filter(isRecord)
      .map(({ userId, name }) => ({ userId: textOf(userId), name: textOf(name) })),
  };
}

export async function getMapShare(): Promise<{ share: OwnMapShare; sharedToMe: MapSharedToMe[] }> {
  const reply = await ask("GetMapShare");
  const sharedToMe = listOf(reply.sharedToMe)
    .filter(isRecord)
    .map(({ ownerUserId, ownerName, familyIds }) => ({
      ownerUserId: textOf(ownerUserId),
      ownerName: textOf(ownerName),
      familyIds: idsOf(familyIds),
    }));
  return { share: ownShareOf(reply), sharedToMe };
}

export const shareMapWithFamily = async (familyId: ServerId, shared: boolean) =>
  ownShareOf(await ask("ShareMapWithFamily", { familyId, shared }));

/** Null ends all sharing: families, members and the link. */
export const stopSharingMap = async (userId: string | null) =>
  ownShareOf(await ask("StopMapShare", { userId }));

/**
 * Resolves to the plain reply, since this changes another user's share and not the user's own.
 */
export const leaveSharedMap = (ownerUserId: string) => ask("LeaveMapShare", { ownerUserId });
