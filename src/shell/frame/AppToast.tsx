import { Fragment } from "react";
import { createPortal } from "react-dom";
import { liveRegion } from "../liveRegion";
import "./AppToast.css";
import { useShownToast } from "./useShownToast";

/** The toast of the mobile and classic desktop layouts. */
export function AppToast() {
  const { toast, isVisible, ref, press } = useShownToast();
  if (!toast) return null;
  const { id, text, action } = toast;
  const classes = ["app-toast", isVisible && "show", action && "has-action"];
  return createPortal(
    <div ref={ref} className={classes.filter(Boolean).join(" ")}>
      {/* A live region announces new elements, even with the same text. */}
      <Fragment key={id}>
        {text}
        {action && (
          <button type="button" {...press}>
            {action.label}
          </button>
        )}
      </Fragment>
    </div>,
    liveRegion(),
  );
}
