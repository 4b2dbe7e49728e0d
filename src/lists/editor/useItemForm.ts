import { useRef, useState } from "react";
import type { ImageSource } from "../../photos/imagePicker";
import { usePhotoDraft } from "../../photos/usePhotoDraft";
import { useEdits } from "../../shell/useEdits";
import type { ListItem, PhotoRef } from "../../state/types";
import { listOperations } from "../listOperations";
import { useItem } from "../useLists";
import { formOfItem, type ItemForm, isSameForm, itemChangeOfForm, newItemOfForm } from "./itemForm";

const noPhotos: readonly PhotoRef[] = [];

export interface ItemFormOptions {
  listId: string;
  /** The item to edit; undefined for a new item. */
  itemId?: string;
  /** Initial values of a new item. */
  start?: Partial<ListItem>;
}

/** The working copy of an item in an editor. */
export function useItemForm({ listId, itemId, start = {} }: ItemFormOptions) {
  const item = useItem(listId, itemId ?? "");
  const [source, setSource] = useState<Partial<ListItem> | null>(itemId ? item : start);
  // A removed item stays on screen until the editor has closed.
  if (item && item !== source) setSource(item);

  const stored = source && formOfItem(source);
  const { edits, toSave, edit: keepEdit, saveOnce } = useEdits<ItemForm>({}, stored ?? {});
  /** The last error; cleared by the next edit. */
  const [error, setError] = useState<"name" | "photos" | null>(null);
  const nameField = useRef<HTMLInputElement>(null);

  const form = stored && { ...stored, ...edits };

  const edit = (change: Partial<ItemForm>) => {
    setError(null);
    keepEdit(change);
  };

  const photos = usePhotoDraft({
    photos: form?.photos ?? noPhotos,
    onChange: (photos) => edit({ photos }),
    name: "[ItemDetailPage]",
  });
  const addPhotos = async (source: ImageSource) => {
    setError(null);
    if (!(await photos.add(source))) setError("photos");
  };

  /** Saves at most once. False when nothing was saved. */
  const save = (): boolean => {
    if (!form || photos.busy) return false;
    if (!form.name.trim()) {
      setError("name");
      nameField.current?.focus();
      return false;
    }
    return saveOnce(() => write({ ...form, ...toSave }));
  };

  const write = (form: ItemForm): boolean => {
    const now = new Date();
    if (itemId) {
      return (
        item !== null &&
        listOperations.updateItem(listId, itemId, itemChangeOfForm(item, form, now)).ok
      );
    }
    const fields = newItemOfForm(form, start.parentId ?? null, now);
    return listOperations.addItem(listId, fields, { autoCategory: form.lat === null }).ok;
  };

  return {
    item,
    form,
    edit,
    save,
    error,
    nameField,
    photoSrcById: photos.srcById,
    isBusy: photos.busy,
    addPhotos,
    isChanged: Boolean(form && stored && !isSameForm(form, stored)),
    isGone: itemId !== undefined && item === null,
  };
}
