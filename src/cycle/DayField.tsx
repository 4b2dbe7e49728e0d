import { useRef } from "react";
import { DraftInput } from "../shell/controls/DraftInput";
import { lastInputDay } from "../utils/localTime";

interface DayFieldProps {
  label: string;
  /** A day key, or empty. */
  value: string;
  onChange: (day: string) => void;
}

/**
 * A typed year passes through 0002 and 0020, so typing commits on blur. A day from the browser's
 * picker commits at once: on a phone the field keeps the focus after it.
 */
export function DayField({ label, value, onChange }: DayFieldProps) {
  const isTyping = useRef(false);
  return (
    <DraftInput
      type="date"
      className="field"
      aria-label={label}
      max={lastInputDay}
      value={value}
      onCommit={(day) => day !== value && onChange(day)}
      onKeyDownCapture={() => {
        isTyping.current = true;
      }}
      onPointerDown={() => {
        isTyping.current = false;
      }}
      onInput={({ currentTarget }) => !isTyping.current && onChange(currentTarget.value)}
    />
  );
}
