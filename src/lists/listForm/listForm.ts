import { defaultListColor, normalizeListEmoji } from "../../state/listConstants";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ColorValue, PhotoRef, ShoppingList } from "../../state/types";
import type { ListPatch } from "../../sync/payloads/lists";
import { localToIso } from "../../utils/localTime";

export interface ListForm {
  name: string;
  shop: string;
  emoji: string;
  color: ColorValue;
  description: string;
  rating: number | null;
  photos: PhotoRef[];
  /** The user has chosen the icon or the colour, so nothing else may choose another. */
  styleByUser: boolean;
  /** When everything on the list has to be there. */
  remindAt: string | null;
}

/** What the user has touched. Everything else follows the list. */
export type ListEdits = Partial<ListForm>;

/** The form of a list, or of a new one. */
export function listFormOf(list: ShoppingList | null): ListForm {
  return {
    name: list?.name ?? "",
    shop: list?.shop ?? "",
    emoji: normalizeListEmoji(list?.emoji),
    color: list?.color || defaultListColor,
    description: list?.description ?? "",
    rating: list?.rating || null,
    photos: normalizePhotoRefs(list?.photos),
    styleByUser: Boolean(list?.styleByUser),
    remindAt: localToIso(list?.remindAt ?? ""),
  };
}

/** Without a deadline nothing is left to remind of. */
const clearedReminderPatch: ListPatch = {
  remindAt: null,
  clearRemindAt: true,
  remindEnabled: false,
  remindLeadMinutes: 0,
  remindRepeat: "none",
  remindRepeatInterval: 1,
  remindRepeatWeekdays: "",
  clearRemindRepeatUntil: true,
  remindRecipientUserIds: [],
};

/** What saving the edits changes on the list as it is now. */
export function listChangeOfEdits(list: ShoppingList | null, edits: ListEdits): ListPatch {
  const { remindAt, ...change }: ListPatch = trimmedEdits(edits);
  if (remindAt === undefined || remindAt === listFormOf(list).remindAt) return change;
  return { ...change, ...(remindAt ? { remindAt } : clearedReminderPatch) };
}

/** Edits as they are stored, with loose ends of what was typed cut off. */
export function trimmedEdits(edits: ListEdits): ListEdits {
  const trimmed = { ...edits };
  for (const field of ["name", "shop", "description"] as const) {
    if (trimmed[field] !== undefined) trimmed[field] = trimmed[field].trim();
  }
  return trimmed;
}
