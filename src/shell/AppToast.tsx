import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { type Toast, toastAtom } from "../state/toast";
import "./AppToast.css";

const toastMs = 2500;
const toastActionMs = 5000;
/** The time to fade out before the toast is gone. */
const fadeMs = 400;

/** The message at the bottom of the screen. A newer one takes its place and its own full time. */
export function AppToast() {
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

  if (!toast) return null;
  const { text, action } = toast;
  const classes = ["app-toast", toast !== hidden && "show", action && "has-action"];
  return (
    <div className={classes.filter(Boolean).join(" ")} role="status">
      {text}
      {action && (
        <button
          type="button"
          onClick={(event) => {
            event.stopPropagation();
            setToast(null);
            action.onClick();
          }}
        >
          {action.label}
        </button>
      )}
    </div>
  );
}
