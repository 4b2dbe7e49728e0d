import { createPortal } from "react-dom";
import "../../ds/base";
import { useShownToast } from "../useShownToast";
import "./OverlayToast.css";

/** The toast of desktop-v2. */
export function OverlayToast() {
  const { toast, isVisible, press } = useShownToast();
  if (!toast) return null;
  const { text, action } = toast;
  // A fresh portal: an open dialog sets aria-hidden on the siblings that it found when it opened.
  return createPortal(
    <div
      className={isVisible ? "ds ds-toast" : "ds ds-toast is-hidden"}
      role="status"
      data-testid="toast"
    >
      {text}
      {action && (
        <button type="button" className="ds-toast__action" {...press}>
          {action.label}
        </button>
      )}
    </div>,
    document.body,
  );
}
