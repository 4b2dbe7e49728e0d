import { z } from "zod";
import { type Database, ofAccount, type Stored, table } from "../database.ts";
import * as field from "../fields.ts";
import { type Document, documentDto, documentModel } from "./documents.ts";

export const listModel = documentModel.extend({ rating: field.rating, source: field.optionalText });

type ListRow = Document & z.output<typeof listModel> & { isPublished: boolean };
export type List = Stored<ListRow>;

export const lists = table<ListRow>()("lists", { ownerUserId: ofAccount, shareToken: "unique" });

/** A list as one user sees it, without its items; null is a guest. */
export function listDto(db: Database, list: List, userId: string | null) {
  const own = userId === null ? undefined : list.personal[userId];
  return {
    ...documentDto(db, list, userId),
    isFavorite: own?.isFavorite ?? false,
    sortOrder: own?.sortOrder ?? null,
  };
}

export const itemModel = z.object({
  name: field.text,
  quantity: z.number().nullable().default(1),
  unit: field.optionalText,
  price: field.optionalNumber,
  category: field.optionalText,
  isChecked: field.flag,
  sortOrder: field.sortOrder,
  source: field.optionalText,
  address: field.optionalText,
  lat: field.latitude,
  lng: field.longitude,
  occurAt: field.optionalMoment,
  occurUntil: field.optionalMoment,
  allDay: field.flag,
  remindEnabled: field.flag,
  remindLeadMinutes: z.number().default(0),
  color: field.color,
  rating: field.rating,
  stageName: field.optionalText,
  stageIcon: field.optionalText,
  notes: field.optionalText,
  showNotesInList: field.flag,
  countdownEnabled: field.flag,
  countdownShowDays: z.boolean().default(true),
  countdownShowHours: z.boolean().default(true),
  countdownShowMinutes: z.boolean().default(true),
  countdownShowSeconds: field.flag,
  countdownSize: z.enum(["s", "m", "l"]).nullable().default(null),
});

export type ItemFields = z.output<typeof itemModel>;

interface ItemRow extends ItemFields {
  shoppingListId: number;
  parentItemId: number | null;
  countdownEnabledAt: string | null;
  userCreatedDate: string | null;
  createdByName: string | null;
  createdByUserId: string | null;
  changedByName: string | null;
  changedByUserId: string | null;
}

/** Replies and events carry an item as it is stored. */
export type Item = Stored<ItemRow>;

export const items = table<ItemRow>()("items", { shoppingListId: { references: "lists" } });

interface ActivityRow {
  shoppingListId: number;
  userName: string;
  action: "item.created" | "item.updated" | "item.deleted";
  itemName: string;
  userCreatedDate: string;
}

export const activity = table<ActivityRow>()("activity", {
  shoppingListId: { references: "lists" },
});
