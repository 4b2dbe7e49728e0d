import type { ReactNode } from "react";
import "./Pills.css";

interface PillsProps<Value> {
  /** The accessible name. */
  label: string;
  options: readonly { value: Value; label: ReactNode }[];
  isChosen: (value: Value) => boolean;
  onChoose: (value: Value) => void;
  /** One line of equally wide pills, for short labels such as weekdays. */
  even?: boolean;
}

/** Quick choices that wrap. */
export function Pills<Value>({ label, options, isChosen, onChoose, even }: PillsProps<Value>) {
  return (
    <div className={even ? "pills pills--even" : "pills"} role="group" aria-label={label}>
      {options.map((option) => (
        <button
          key={String(option.value)}
          type="button"
          className="pill"
          aria-pressed={isChosen(option.value)}
          onClick={() => onChoose(option.value)}
        >
          {option.label}
        </button>
      ))}
    </div>
  );
}
