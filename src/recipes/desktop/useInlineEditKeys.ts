import { type FocusEvent, type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { flushSync } from "react-dom";

interface InlineEdit {
  isEmpty: boolean;
  /** `addNext` is set after Enter: an editor for new rows then opens again. */
  onSave: (addNext: boolean) => void;
  onCancel: () => void;
}

/** Ends an inline editor exactly once: by Enter, by Escape, or when it is left in any other way. */
export function useInlineEditKeys({ isEmpty, onSave, onCancel }: InlineEdit) {
  const finished = useRef(false);
  const finish = (action: () => void) => {
    if (finished.current) return;
    finished.current = true;
    action();
  };
  const leave = () => finish(isEmpty ? onCancel : () => onSave(false));

  // No blur fires when a focused field unmounts or the window closes.
  const leaveWithoutBlur = useEffectEvent(leave);
  useEffect(() => {
    const keep = () => leaveWithoutBlur();
    // In the capture phase, before the pending changes are stored.
    addEventListener("pagehide", keep, true);
    return () => {
      removeEventListener("pagehide", keep, true);
      keep();
    };
  }, []);

  /** Returns the focus to the button that opened the editor. */
  const finishByKey = (editor: Element, action: () => void) => {
    const place = editor.closest("[data-edit-place]");
    flushSync(() => finish(action));
    if (document.activeElement !== document.body) return;
    place?.querySelector<HTMLElement>(":scope > [data-edit-button]")?.focus();
  };

  const onKeyDown = (event: KeyboardEvent) => {
    const { key, shiftKey, nativeEvent, target, currentTarget } = event;
    if (nativeEvent.isComposing) return;
    if (key === "Escape") {
      event.preventDefault();
      event.stopPropagation();
      finishByKey(currentTarget, onCancel);
    } else if (key === "Enter" && !shiftKey && !(target instanceof HTMLButtonElement)) {
      event.preventDefault();
      if (!isEmpty) finishByKey(currentTarget, () => onSave(true));
    }
  };

  const onBlur = ({ currentTarget, relatedTarget }: FocusEvent) => {
    // Switching to another window, to copy a text from it, fires a blur too.
    if (document.hasFocus() && !currentTarget.contains(relatedTarget)) leave();
  };

  return { leave, handlers: { onKeyDown, onBlur } };
}
