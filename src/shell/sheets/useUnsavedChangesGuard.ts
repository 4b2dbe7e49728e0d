import { useRef } from "react";
import { askAboutChanges, type UnsavedChangesTexts } from "../askAboutChanges";

interface Guard extends UnsavedChangesTexts {
  onSave: () => void;
  onDiscard: () => void;
}

/** Returns whether a form may close. With unsaved changes it may not, and the user is asked. */
export function useUnsavedChangesGuard({ onSave, onDiscard, ...texts }: Guard) {
  const asking = useRef(false);

  async function ask(): Promise<void> {
    if (asking.current) return;
    asking.current = true;
    const answer = await askAboutChanges(texts);
    asking.current = false;
    if (answer === "save") onSave();
    if (answer === "discard") onDiscard();
  }

  return (isChanged: boolean): boolean => {
    if (isChanged) ask();
    return !isChanged;
  };
}
