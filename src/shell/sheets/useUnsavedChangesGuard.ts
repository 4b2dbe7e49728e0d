import { useEffect, useRef } from "react";
import { flushSync } from "react-dom";
import { askAboutChanges, type UnsavedChangesTexts } from "../askAboutChanges";
import { useUnloadWarning } from "../useUnloadWarning";
import { closeTopModal } from "./framework7Modals";

interface Guard extends UnsavedChangesTexts {
  isChanged: boolean;
  /** False when nothing was saved; the form then stays open. */
  onSave: () => boolean | Promise<boolean>;
  /** Closes the form. */
  onLeave: () => void | Promise<void>;
}

/**
 * Returns whether a form may close. With unsaved changes it may not, and the user is asked. `goOn`
 * is what the question has interrupted, such as a navigation; it runs once the form has closed.
 */
export function useUnsavedChangesGuard({ isChanged, onSave, onLeave, ...texts }: Guard) {
  useUnloadWarning(isChanged);
  const asking = useRef(false);
  // The form may close under its question, when somebody else deletes the record.
  useEffect(() => () => void (asking.current && closeTopModal()), []);

  async function ask(goOn?: () => void): Promise<void> {
    if (asking.current) return;
    asking.current = true;
    const answer = await askAboutChanges(texts);
    asking.current = false;
    if (!answer || (answer === "save" && !(await onSave()))) return;
    // An unmounted form no longer asks when `goOn` opens another page.
    await flushSync(onLeave);
    goOn?.();
  }

  return (goOn?: () => void): boolean => {
    if (isChanged) ask(goOn);
    return !isChanged;
  };
}
