import { Fragment } from "react";
import { createPortal } from "react-dom";
import "../../ds/base";
import { liveRegion } from "../../liveRegion";
import { useShownToast } from "../useShownToast";
import "./OverlayToast.css";

/** The toast of desktop-v2. */
export function OverlayToast() {
  const { toast, isVisible, ref, press } = useShownToast();
  if (!toast) return null;
  const { id, text, action } = toast;
  return createPortal(
    <div
      ref={ref}
      className={isVisible ? "ds ds-toast" : "ds ds-toast is-hidden"}
      data-testid="toast"
    >
      <Fragment key={id}>
        {text}
        {action && (
          <button type="button" className="ds-toast__action" {...press}>
            {action.label}
          </button>
        )}
      </Fragment>
    </div>,
    liveRegion(),
  );
}
