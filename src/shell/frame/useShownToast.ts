import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { type Toast, toastAtom } from "../../state/toast";

const toastMs = 2500;
const toastActionMs = 5000;
/** Duration of the fade-out. */
const fadeMs = 400;

/** The current toast and its timers. A new toast replaces it and restarts them. */
export function useShownToast() {
  const [toast, setToast] = useAtom(toastAtom);
  const [hidden, setHidden] = useState<Toast | null>(null);

  useEffect(() => {
    if (!toast) return;
    const duration = toast.duration ?? (toast.action ? toastActionMs : toastMs);
    const timers = [
      setTimeout(() => setHidden(toast), duration),
      // A newer toast may be set already, and not yet rendered.
      setTimeout(() => setToast((now) => (now === toast ? null : now)), duration + fadeMs),
    ];
    return () => timers.forEach(clearTimeout);
  }, [toast, setToast]);

  const act = (event: { stopPropagation: () => void }) => {
    event.stopPropagation();
    // Clear first, because the action may show a toast of its own.
    setToast(null);
    toast?.action?.onClick();
  };
  // The button unmounts on click, so it must not take the focus.
  const keepFocus = (event: { preventDefault: () => void }) => event.preventDefault();
  return { toast, isVisible: toast !== hidden, press: { onMouseDown: keepFocus, onClick: act } };
}
