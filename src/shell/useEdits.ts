import { useRef, useState } from "react";

/**
 * What the user has touched in a form. Laid over the stored record, it lets every other field
 * follow the record, so that a save never takes back what somebody else changed meanwhile.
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

    /** Goes on with another record. */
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
