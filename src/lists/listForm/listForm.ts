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
  /** The user picked the icon or colour, which turns automatic styling off. */
  styleByUser: boolean;
  /** The shopping deadline with its reminder. */
  deadline: Required<ReminderRule>;
}

/** The fields that the user has edited. All others follow the stored list. */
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

export const unsavedListText = (isNew: boolean) =>
  isNew
    ? "Nový košík má rozdělané údaje. Vytvořit ho před zavřením?"
    : "Košík má rozdělané změny. Uložit je před zavřením?";

/** The patch that the edits apply to the list's current state. */
export function listChangeOfEdits(list: ShoppingList | null, edits: ListEdits): ListPatch {
  const { deadline, ...change } = trimmedEdits(edits);
  return { ...change, ...(deadline && deadlinePatch(list, deadline)) };
}

export function trimmedEdits(edits: ListEdits): ListEdits {
  const trimmed = { ...edits };
  for (const field of ["name", "shop", "description"] as const) {
    if (trimmed[field] !== undefined) trimmed[field] = trimmed[field].trim();
  }
  return trimmed;
}
