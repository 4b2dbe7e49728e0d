/*
 * Edits a range that the parent owns, through date and time fields and an all-day switch. A new
 * start goes through `moveOccurStart`, while a new end is stored as typed and normalised once its
 * field loses the focus. Meanwhile `RequiredInput` shows the typed text, so the corrected value
 * does not overwrite it.
 */
import { type ComponentProps, useState } from "react";
import {
  moveOccurStart,
  normalizeOccurRange,
  type OccurRange,
  withAllDay,
} from "../../lists/dates/occurRange";
import { Toggle } from "../../shell/controls/Toggle";
import { lastInputDay } from "../../utils/localTime";
import "./OccurRangeFields.css";

interface OccurRangeFieldsProps {
  label: string;
  range: OccurRange;
  /** While a field of the end has the focus it may lie before the start, so normalise on submit. */
  onChange: (range: OccurRange) => void;
  disabled?: boolean;
}

/** The rows "Od", "Do" and "Celý den" of a sheet. */
export function OccurRangeFields({ label, range, onChange, disabled }: OccurRangeFieldsProps) {
  // The fields show this corrected range even while the parent still holds an end before the
  // start.
  const shown = normalizeOccurRange(range);
  const start = (key: "fromDay" | "fromTime") => ({
    value: shown[key],
    // Works from the corrected range, so a half-typed end is not carried into the move.
    onType: (text: string) => onChange(moveOccurStart(shown, { [key]: text })),
  });
  const end = (key: "toDay" | "toTime") => ({
    value: shown[key],
    // Spreads the raw `range`, because correcting after each keystroke would change an end that is
    // still being typed.
    onType: (text: string) => onChange({ ...range, [key]: text }),
    // Compares identity, so the parent is told only when normalising returned another object.
    onLeave: () => shown !== range && onChange(shown),
  });
  return (
    <fieldset className="occur-range" aria-label={label} disabled={disabled}>
      <div className="occur-range__row">
        <span>Od</span>
        <RequiredInput type="date" aria-label="Datum od" {...start("fromDay")} />
        {!range.allDay && <RequiredInput type="time" aria-label="Čas od" {...start("fromTime")} />}
      </div>
      <div className="occur-range__row">
        <span>Do</span>
        <RequiredInput type="date" aria-label="Datum do" min={range.fromDay} {...end("toDay")} />
        {!range.allDay && <RequiredInput type="time" aria-label="Čas do" {...end("toTime")} />}
      </div>
      <label className="occur-range__row">
        <span>Celý den</span>
        <Toggle
          on={range.allDay}
          ariaLabel="Celý den"
          onToggle={(allDay) => onChange(withAllDay(shown, allDay))}
        />
      </label>
    </fieldset>
  );
}

interface RequiredInputProps extends ComponentProps<"input"> {
  onType: (text: string) => void;
  onLeave?: () => void;
}

/** Typing passes through "", "0002" and "01:00", so the field keeps the typed text until blur. */
function RequiredInput({ value, onType, onLeave, ...input }: RequiredInputProps) {
  // Null means that nothing is being typed and the parent's `value` is shown. An empty string is
  // typed text, hence `??` and not `||` below.
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <input
      {...input}
      className="field"
      max={input.type === "date" ? lastInputDay : undefined}
      required
      value={typed ?? value}
      onChange={({ target }) => {
        setTyped(target.value);
        // An emptied field is not reported. The parent keeps the last filled value, and blur
        // brings it back.
        if (target.value) onType(target.value);
      }}
      onBlur={() => {
        setTyped(null);
        onLeave?.();
      }}
    />
  );
}
