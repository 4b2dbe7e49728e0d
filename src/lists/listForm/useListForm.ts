import { useRef, useState } from "react";
import { showToast } from "../../state/toast";
import { useList, useLists } from "../useLists";
import { type ListEdits, listChangeOfEdits, listFormOf, trimmedEdits } from "./listForm";

/**
 * The working copy of a list, or of a new one. It holds what the user has touched; everything else
 * follows the list, so that a save never takes back what somebody else changed meanwhile.
 */
export function useListForm(id: string | undefined, start: ListEdits = {}) {
  const list = useList(id);
  const { addList, updateList, setActive } = useLists();
  const [edits, setEdits] = useState(start);
  const saved = useRef(false);

  const stored = listFormOf(list);
  const form = { ...stored, ...edits };
  const edit = (change: ListEdits) => setEdits((current) => ({ ...current, ...change }));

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
      if (saved.current) return false;
      if (!form.name.trim()) {
        showToast(textWithoutName);
        return false;
      }
      saved.current = write();
      return saved.current;
    },

    /** Goes on with another new list of the same look. */
    startNext(): void {
      const { emoji, color, styleByUser } = form;
      setEdits({ emoji, color, styleByUser });
      saved.current = false;
    },
  };
}
