/*
 * Sends the family and invitation requests and turns their replies into typed records. Each
 * `read…` function returns null for a value without a usable id, and `listOf` drops those nulls,
 * so one bad row does not cost the rest of its list. No family is stored here: after a change,
 * callers use the returned record or load the families again.
 */
import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

type Id = NonNullable<ServerId>;

export interface FamilyMember {
  /**
   * Always text, even if the server sends a number; the ids of families and invitations keep the
   * type they came in.
   */
  userId: string;
  name: string;
  /** May be empty. */
  email: string;
  isOwner: boolean;
}

export interface FamilyInvite {
  id: Id;
  /** Null for an invitation by link only. */
  email: string | null;
  code: string;
  expiresAt: string;
  url: string;
}

/** Lives on the server only: each screen that needs families loads them. */
export interface Family {
  id: Id;
  name: string;
  /** The user has founded it, and manages it. */
  isOwner: boolean;
  /** Counts members and pending invitations together. */
  memberLimit: number;
  members: FamilyMember[];
  invites: FamilyInvite[];
}

export interface MyFamilies {
  families: Family[];
  /** How many families the user may belong to. */
  familyLimit: number;
}

/**
 * Sends the body as given, so callers add the `model` wrapper where an operation has one. A reply
 * that is not an object becomes an empty record.
 */
async function call(operation: string, body: object): Promise<Record<string, unknown>> {
  const reply = await api.post(`/api/families/${operation}`, body);
  return isRecord(reply) ? reply : {};
}

/**
 * Checks the type only, so 0 passes as an id.
 */
const isId = (id: unknown): id is Id => typeof id === "number" || typeof id === "string";
/**
 * Does not convert: a number gives the empty text.
 */
const textOf = (value: unknown) => (typeof value === "string" ? value : "");

/**
 * `flatMap` flattens the empty array put in place of null, so rows A, unreadable, B come out as A,
 * B. Anything but an array gives an empty list.
 */
function listOf<Row>(value: unknown, read: (row: unknown) => Row | null): Row[] {
  return Array.isArray(value) ? value.flatMap((row) => read(row) ?? []) : [];
}

function readMember(value: unknown): FamilyMember | null {
  if (!isRecord(value) || !isId(value.userId)) return null;
  const { userId, name, email, isOwner } = value;
  return { userId: String(userId), name: textOf(name), email: textOf(email), isOwner: !!isOwner };
}

function readInvite(value: unknown): FamilyInvite | null {
  if (!isRecord(value) || !isId(value.id)) return null;
  return {
    id: value.id,
    email: textOf(value.email) || null,
    code: textOf(value.code),
    expiresAt: textOf(value.expiresAt),
    url: textOf(value.url),
  };
}

/**
 * Missing members or invitations become empty lists, and a limit that is missing or not a number
 * becomes 0.
 */
function readFamily(value: unknown): Family | null {
  if (!isRecord(value) || !isId(value.id)) return null;
  return {
    id: value.id,
    name: textOf(value.name),
    isOwner: Boolean(value.isOwner),
    memberLimit: Number(value.memberLimit) || 0,
    members: listOf(value.members, readMember),
    invites: listOf(value.invites, readInvite),
  };
}

export async function getMyFamiliesWithLimit(): Promise<MyFamilies> {
  // The list is taken from `items` only if `families` is null or absent; an empty `families` list
  // counts as the answer.
  const { families, items, familyLimit } = await call("GetMyFamilies", {});
  return { families: listOf(families ?? items, readFamily), familyLimit: Number(familyLimit) || 0 };
}

/** The families that the user belongs to. */
export const getMyFamilies = async () => (await getMyFamiliesWithLimit()).families;

/**
 * Resolves to null when the reply holds no family with an id.
 */
export const createFamily = async (name: string) =>
  readFamily((await call("CreateFamily", { model: { name } })).family);

export const renameFamily = async (familyId: Id, name: string) =>
  readFamily((await call("RenameFamily", { familyId, model: { name } })).family);

export const deleteFamily = (familyId: Id) => call("DeleteFamily", { familyId });

export const leaveFamily = (familyId: Id) => call("LeaveFamily", { familyId });

export const removeFamilyMember = (familyId: Id, userId: string) =>
  call("RemoveFamilyMember", { familyId, userId });

/**
 * The invitation is null if the reply has none with an id, and `emailSent` is true only for a
 * literal `true`.
 */
export async function generateInvite(familyId: Id, email: string | null) {
  const reply = await call("GenerateInvite", { familyId, model: { email } });
  return { invite: readInvite(reply.invite), emailSent: reply.emailSent === true };
}

export const cancelInvite = (inviteId: Id) => call("CancelInvite", { inviteId });

/** Resolves to the name of the family, or to the empty text. */
export async function acceptInvite(code: string): Promise<string> {
  const { family } = await call("AcceptInvite", { model: { code } });
  return isRecord(family) ? textOf(family.name) : "";
}
