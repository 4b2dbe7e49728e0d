import { WaveBars } from "../recording/WaveBars";
import type { ScanSource } from "./pickDocument";
import "./ScanChoices.css";

export interface ScanChoicesProps {
  hints: Record<ScanSource, string>;
  busy: boolean;
  status: string | null;
  onPick: (source: ScanSource) => void;
}

const choices = [
  { source: "camera", emoji: "📷", label: "Vyfotit" },
  { source: "file", emoji: "📄", label: "Nahrát soubor" },
] as const;

/** The camera and file buttons, with the scan's status under them. */
export function ScanChoices({ hints, busy, status, onPick }: ScanChoicesProps) {
  return (
    <>
      <div className="scan-choices">
        {choices.map(({ source, emoji, label }) => (
          <button
            key={source}
            type="button"
            className="pane scan-choice"
            disabled={busy}
            onClick={() => onPick(source)}
          >
            <span className="scan-choice__emoji" aria-hidden>
              {emoji}
            </span>
            <b>{label}</b> <small>{hints[source]}</small>
          </button>
        ))}
      </div>
      <div aria-live="polite">
        {(busy || status) && (
          <p className={busy ? "scan-status is-busy" : "scan-status"}>
            {busy && <WaveBars />}
            {status ?? "Zpracovávám…"}
          </p>
        )}
      </div>
    </>
  );
}
