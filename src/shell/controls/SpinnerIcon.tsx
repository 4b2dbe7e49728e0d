import { RotateCw } from "lucide-react";
import { useBusy } from "../../state/busy";
import "./SpinnerIcon.css";

/** A spinner for a button. Marks the app as busy while mounted. */
export function SpinnerIcon() {
  useBusy(true);
  return <RotateCw className="btn-spinner" size={20} />;
}
