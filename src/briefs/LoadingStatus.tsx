import { SpinnerIcon } from "../shell/controls/SpinnerIcon";
import "./LoadingStatus.css";

export function LoadingStatus({ note }: { note?: string }) {
  return (
    <div className="loading-status" role="status" aria-live="polite" aria-busy="true">
      <SpinnerIcon />
      {note && <p>{note}</p>}
    </div>
  );
}
