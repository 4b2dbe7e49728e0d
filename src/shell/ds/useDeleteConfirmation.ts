import { useState } from "react";

/**
 * Whether a dialog asks about deleting its record in place of the form. The form gives its edits
 * along, and starts with them again when the record stays. Another request starts anew.
 */
export function useDeleteConfirmation<Edits>(request: object | null) {
  const [asked, setAsked] = useState<{ request: object; edits: Edits; isOpen: boolean }>();
  const current = asked?.request === request ? asked : undefined;
  return {
    isAsking: current?.isOpen ?? false,
    keptEdits: current?.edits,
    ask: (edits: Edits) => request && setAsked({ request, edits, isOpen: true }),
    keepRecord: () => current && setAsked({ ...current, isOpen: false }),
  };
}
