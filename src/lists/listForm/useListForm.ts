import { useEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import { useList, useLists } from "../useLists";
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
  const { addList, updateList, setActive } = useLists();
  const { edits, edit, saveOnce, restart } = useEdits<ListForm>(start);

  const stored = listFormOf(list);
  const form = { ...stored, ...edits };

  const write = (): boolean => {
    if (id) return updateList(id, listChangeOfEdits(list, edits)).ok;
    const { deadline, ...fields } = trimmedEdits({ ...form, rating: undefined, ...edits });
    const created = addList({ ...fields, ...deadline });
    if (created.ok) setActive(created.id);
    return created.ok;
  };

  return {
    list,
    edits,
    form,
    isChanged: () => JSON.stringify(form) !== JSON.stringify(stored),
    edit,
    /** What the user has chosen, nothing else may choose again. */
    editStyle: (change: ListEdits) => edit({ ...change, styleByUser: true }),

    /** Writes the form, once. False when that can't be; why is on the screen then. */
    save(textWithoutName: string): boolean {
      if (!form.name.trim()) {
        showToast(textWithoutName);
        return false;
      }
      return saveOnce(write);
    },

    /** Goes on with another new list of the same look. */
    startNext(): void {
      const { emoji, color, styleByUser } = form;
      restart({ emoji, color, styleByUser });
    },
  };
}
