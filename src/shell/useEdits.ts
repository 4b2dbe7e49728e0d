import { useRef, useState } from "react";

/**
 * The fields that the user has edited. Untouched fields follow the stored record, so saving never
 * overwrites someone else's concurrent change.
 */
export function useEdits<Form>(start: Partial<Form> = {}) {
  const [edits, setEdits] = useState(start);
  const saved = useRef(false);
  return {
    edits,
    edit: (change: Partial<Form>) => setEdits((current) => ({ ...current, ...change })),

    /** Runs `write` unless it has already succeeded, so that a double tap saves once. */
    saveOnce(write: () => boolean): boolean {
      if (saved.current) return false;
      saved.current = write();
      return saved.current;
    },

    /** Resets the form for another record. */
    restart(next: Partial<Form>): void {
      setEdits(next);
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
