import { defaultListColor, normalizeListEmoji } from "../../state/listConstants";
import { normalizePhotoRefs } from "../../state/photoRefs";
import type { ColorValue, PhotoRef, ReminderRule, ShoppingList } from "../../state/types";
import type { ListPatch } from "../../sync/payloads/lists";
import { deadlineOf, deadlinePatch } from "../dates/deadline";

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
  /** When everything on the list has to be there, and how to remind of it. */
  deadline: Required<ReminderRule>;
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
    deadline: deadlineOf(list),
  };
}

/** What saving the edits changes on the list as it is now. */
export function listChangeOfEdits(list: ShoppingList | null, edits: ListEdits): ListPatch {
  const { deadline, ...change } = trimmedEdits(edits);
  return { ...change, ...(deadline && deadlinePatch(list, deadline)) };
}

/** Edits as they are stored, with loose ends of what was typed cut off. */
export function trimmedEdits(edits: ListEdits): ListEdits {
  const trimmed = { ...edits };
  for (const field of ["name", "shop", "description"] as const) {
    if (trimmed[field] !== undefined) trimmed[field] = trimmed[field].trim();
  }
  return trimmed;
}
