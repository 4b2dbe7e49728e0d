import { createPortal } from "react-dom";
import "../../ds/base";
import { useShownToast } from "../useShownToast";
import "./OverlayToast.css";

/** The message in the corner of the window. */
export function OverlayToast() {
  const { toast, isVisible, press } = useShownToast();
  if (!toast) return null;
  const { text, action } = toast;
  // An open dialog hides from screen readers what stood beside it before.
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
