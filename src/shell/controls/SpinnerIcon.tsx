import { RotateCw } from "lucide-react";
import { useBusy } from "../../state/busy";
import "./SpinnerIcon.css";

/** Turns in a button while its action runs. The app counts as busy as long as it is drawn. */
export function SpinnerIcon() {
  useBusy(true);
  return <RotateCw className="btn-spinner" size={20} />;
}
