import { useState } from "react";
import { clampRounded } from "../../utils/clampRounded";
import "./NumberField.css";

interface NumberFieldProps {
  icon: string;
  /** The accessible name. */
  label: string;
  suffix: string;
  min: number;
  max: number;
  value: number;
  /** Receives the typed value, truncated to an integer and clamped. */
  onChange: (value: number) => void;
}

/** Shows the typed text until blur: clamping each keystroke would turn a retyped "3" into "13". */
export function NumberField({ icon, label, suffix, min, max, value, onChange }: NumberFieldProps) {
  const [draft, setDraft] = useState<{ text: string; value: number }>();
  return (
    <label className="field number-field">
      <span aria-hidden>{icon}</span>
      <input
        type="number"
        inputMode="numeric"
        aria-label={label}
        min={min}
        max={max}
        value={draft?.value === value ? draft.text : value}
        onChange={({ target: { value: text } }) => {
          const clamped = clampRounded(Math.trunc(Number(text)), min, max, min);
          setDraft({ text, value: clamped });
          onChange(clamped);
        }}
        onBlur={() => setDraft(undefined)}
      />
      <span className="number-field__suffix">{suffix}</span>
    </label>
  );
}
