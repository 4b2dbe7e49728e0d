import { useState } from "react";

/**
 * Switches a dialog between its form and its delete confirmation. The form's edits are kept and
 * restored on cancel. A new request resets the state.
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
