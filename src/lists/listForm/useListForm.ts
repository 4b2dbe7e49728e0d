import { useState } from "react";
import { useEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import { listOperations } from "../listOperations";
import { useList } from "../useLists";
import {
  type ListEdits,
  type ListForm,
  listChangeOfEdits,
  listFormOf,
  trimmedEdits,
} from "./listForm";

/** The working copy of a list, or of a new one. */
export function useListForm(id: string | undefined, start: ListEdits = {}) {
  const list = useList(id);
  const stored = listFormOf(list);
  const { edits, toSave, edit, saveOnce, restart } = useEdits<ListForm>(start, stored);
  /** The style that a further new list starts with. */
  const [keptStyle, setKeptStyle] = useState<ListEdits>({});

  const form = { ...stored, ...edits };

  const write = (): boolean => {
    if (id) return listOperations.updateList(id, listChangeOfEdits(list, toSave)).ok;
    const { deadline, ...fields } = trimmedEdits({ ...form, rating: undefined, ...edits });
    const created = listOperations.addList({ ...fields, ...deadline });
    if (created.ok) listOperations.setActive(created.id);
    return created.ok;
  };

  return {
    list,
    edits,
    form,
    isChanged: () => JSON.stringify(form) !== JSON.stringify({ ...stored, ...keptStyle }),
    edit,
    /** Also turns automatic styling off. */
    editStyle: (change: ListEdits) => edit({ ...change, styleByUser: true }),

    /** Saves at most once. On failure shows a toast and returns false. */
    save(textWithoutName: string): boolean {
      if (!form.name.trim()) {
        showToast(textWithoutName);
        return false;
      }
      return saveOnce(write);
    },

    /** Starts another new list with the same icon and colour. */
    startNext(): void {
      const { emoji, color, styleByUser } = form;
      setKeptStyle({ emoji, color, styleByUser });
      restart({ emoji, color, styleByUser });
    },
  };
}
