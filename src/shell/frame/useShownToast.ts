import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { type Toast, toastAtom } from "../../state/toast";

const toastMs = 2500;
const toastActionMs = 5000;
/** The time to fade out before the toast is gone. */
const fadeMs = 400;

/** The message to show. A newer one takes its place and its own full time. */
export function useShownToast() {
  const [toast, setToast] = useAtom(toastAtom);
  const [hidden, setHidden] = useState<Toast | null>(null);

  useEffect(() => {
    if (!toast) return;
    const duration = toast.duration ?? (toast.action ? toastActionMs : toastMs);
    const timers = [
      setTimeout(() => setHidden(toast), duration),
      setTimeout(() => setToast(null), duration + fadeMs),
    ];
    return () => timers.forEach(clearTimeout);
  }, [toast, setToast]);

  const act = (event: { stopPropagation: () => void }) => {
    event.stopPropagation();
    // First, because the action may have a message of its own.
    setToast(null);
    toast?.action?.onClick();
  };
  // The button is gone after a click, and the focus with it, had it taken the focus.
  const keepFocus = (event: { preventDefault: () => void }) => event.preventDefault();
  return { toast, isVisible: toast !== hidden, press: { onMouseDown: keepFocus, onClick: act } };
}
