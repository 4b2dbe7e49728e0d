import { useRef, useState } from "react";
import { keepOthersNotes } from "../state/othersNotes";
import { keepOthersPhotos } from "../state/photoRefs";

/**
 * The fields that the user has edited. Untouched fields follow the stored record, so saving never
 * overwrites someone else's concurrent change. Of notes and photos that both have changed, it keeps
 * both, given the form of the stored record.
 */
export function useEdits<Form extends object>(
  start: Partial<Form> = {},
  stored: Partial<Form> = {},
) {
  const [edits, setEdits] = useState(start);
  /** What was stored in each field when its editing began. */
  const [before, setBefore] = useState<Partial<Form>>({});
  const saved = useRef(false);
  return {
    edits,
    /** The edits as they should be stored. */
    toSave: keepOthersPhotos(keepOthersNotes(edits, before, stored), before, stored),
    edit(change: Partial<Form>): void {
      setEdits((current) => ({ ...current, ...change }));
      setBefore((current) => {
        const next = { ...current };
        for (const field in change) if (!(field in next)) next[field] = stored[field];
        return next;
      });
    },

    /** Runs `write` unless it has already succeeded, so that a double tap saves once. */
    saveOnce(write: () => boolean): boolean {
      if (saved.current) return false;
      saved.current = write();
      return saved.current;
    },

    /** Resets the form for another record. */
    restart(next: Partial<Form>): void {
      setEdits(next);
      setBefore({});
      saved.current = false;
    },
  };
}

/** The edits that differ from what is stored. */
export function changedEdits<Form extends object>(stored: Form, edits: Partial<Form>) {
  const changed: Partial<Form> = {};
  for (const field in edits) {
    if (JSON.stringify(edits[field]) !== JSON.stringify(stored[field]))
      changed[field] = edits[field];
  }
  return changed;
}

export const isEdited = <Form extends object>(stored: Form, edits: Partial<Form>) =>
  Object.keys(changedEdits(stored, edits)).length > 0;
