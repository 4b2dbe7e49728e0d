import "./AppToast.css";
import { useShownToast } from "./useShownToast";

/** The toast of the mobile and classic desktop layouts. */
export function AppToast() {
  const { toast, isVisible, press } = useShownToast();
  if (!toast) return null;
  const { text, action } = toast;
  const classes = ["app-toast", isVisible && "show", action && "has-action"];
  return (
    <div className={classes.filter(Boolean).join(" ")} role="status">
      {text}
      {action && (
        <button type="button" {...press}>
          {action.label}
        </button>
      )}
    </div>
  );
}
