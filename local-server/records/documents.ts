// What lists and recipes have in common.
import { isDeepStrictEqual } from "node:util";
import { z } from "zod";
import { owned, type Shared, sees, sharingDto, unshared } from "../access.ts";
import type { Database, Stored } from "../database.ts";
import { color, flag, optionalMoment, optionalText, text } from "../fields.ts";
import type { Context } from "../operation.ts";
import { Refusal } from "../refusal.ts";
import { folders } from "./folders.ts";

const ownerOnlyFields = {
  isLocked: flag,
  remindAt: optionalMoment,
  remindEnabled: flag,
  remindLeadMinutes: z.number().default(0),
  remindRepeat: z.enum(["none", "daily", "weekly", "monthly"]).default("none"),
  remindRepeatInterval: z.number().default(1),
  remindRepeatWeekdays: optionalText,
  remindRepeatUntil: optionalMoment,
  remindRecipientUserIds: z.array(text).default([]),
};

export const documentModel = z.object({
  name: text,
  emoji: optionalText,
  description: optionalText,
  color,
  styleByUser: flag,
  clientCreatedDate: optionalMoment,
  ...ownerOnlyFields,
});

export const deadlineClears = {
  clearRemindAt: { remindAt: null },
  clearRemindRepeatUntil: { remindRepeatUntil: null },
};

/** What each user who sees a record sets for themselves. */
interface Personal {
  folderId?: number | null;
  isFavorite?: boolean;
  sortOrder?: number | null;
}

export interface Document extends Shared, z.output<typeof documentModel> {
  userCreatedDate: string;
  deletedDate: string | null;
  personal: Record<string, Personal>;
}

export function newDocument(ownerUserId: string) {
  const userCreatedDate = new Date().toISOString();
  return { ...unshared(ownerUserId), userCreatedDate, deletedDate: null, personal: {} };
}

/** A record as one user sees it: without the token and without the other users' own settings. */
export function documentDto<Row extends Stored<Document>>(
  db: Database,
  record: Row,
  userId: string | null,
) {
  const { shareToken, linkUserIds, hiddenUserIds, personal, ...fields } = record;
  const folderId = userId === null ? null : personal[userId]?.folderId;
  return {
    ...fields,
    ...sharingDto(db, record, userId),
    folderId: folderId && folders(db).get(folderId) ? folderId : null,
  };
}

/** Those that the caller sees, either the live ones or the trash. */
export function listed<Row extends Document>(context: Context, records: Row[], inTrash: boolean) {
  return records.filter(
    (record) => Boolean(record.deletedDate) === inTrash && sees(context, record),
  );
}

/** The changes that store the caller's own folder, favourite or order. */
export function personalized(context: Context, record: Document, settings: Personal) {
  if (settings.folderId) owned(context, folders(context.db).get(settings.folderId));
  const { userId } = context.caller;
  return {
    personal: { ...record.personal, [userId]: { ...record.personal[userId], ...settings } },
  };
}

/** Lock and deadline are the owner's. Edit forms send them along unchanged, which passes. */
export function checkOwnerOnly({ caller }: Context, record: Document, changes: Partial<Document>) {
  if (record.ownerUserId === caller.userId) return;
  const isChanged = (field: keyof Document) =>
    field in changes && !isDeepStrictEqual(changes[field], record[field]);
  if ((Object.keys(ownerOnlyFields) as (keyof Document)[]).some(isChanged)) {
    throw new Refusal(403, "Zámek a termín může měnit jen vlastník.");
  }
}

/** A row of a list or recipe, followed by everything nested under it. */
export function withDescendants<Row extends { id: number }>(
  root: Row,
  rows: Row[],
  parentIdOf: (row: Row) => number | null,
): Row[] {
  const branch = [root];
  for (const parent of branch) branch.push(...rows.filter((row) => parentIdOf(row) === parent.id));
  return branch;
}
