import { ChevronDownIcon } from "../icons";
import "./rowControls.css";

export interface Choice<Value> {
  value: Value;
  label: string;
  disabled?: boolean;
}

export interface ChoiceProps<Value> {
  /** The accessible name. */
  label: string;
  options: readonly Choice<Value>[];
  value: Value | null | undefined;
  onChange: (value: Value) => void;
}

/** A tap reports its value even when that segment is already active. */
export function Segmented<Value extends string | number | boolean | null>({
  label,
  options,
  value,
  onChange,
}: ChoiceProps<Value>) {
  return (
    <div className="segmented row-segmented" role="group" aria-label={label}>
      {options.map((option) => (
        <button
          key={String(option.value)}
          type="button"
          className={option.value === value ? "button button-active" : "button"}
          aria-pressed={option.value === value}
          disabled={option.disabled}
          onClick={() => onChange(option.value)}
        >
          {option.label}
        </button>
      ))}
    </div>
  );
}

/** An unstyled select that reports the chosen option's value with its type. */
export function NativeSelect<Value extends string | number>({
  label,
  options,
  value,
  onChange,
  ...rest
}: ChoiceProps<Value> & { className?: string }) {
  return (
    <select
      aria-label={label}
      value={value ?? ""}
      onChange={({ target }) => {
        const chosen = options[target.selectedIndex];
        if (chosen) onChange(chosen.value);
      }}
      {...rest}
    >
      {options.map((option) => (
        <option key={option.value} value={option.value} disabled={option.disabled}>
          {option.label}
        </option>
      ))}
    </select>
  );
}

export function Select<Value extends string | number>(props: ChoiceProps<Value>) {
  return (
    <div className="row-select">
      <NativeSelect {...props} className="field" />
      <ChevronDownIcon />
    </div>
  );
}

interface SliderProps {
  /** The accessible name. */
  label: string;
  min: number;
  max: number;
  value: number;
  /** Shown after the value. */
  unit?: string;
  onChange: (value: number) => void;
}

export function Slider({ label, min, max, value, unit, onChange }: SliderProps) {
  const text = unit ? `${value} ${unit}` : `${value}`;
  return (
    <div className="row-slider">
      <input
        type="range"
        min={min}
        max={max}
        value={value}
        aria-label={label}
        aria-valuetext={text}
        onChange={({ target }) => onChange(target.valueAsNumber)}
      />
      <span aria-hidden="true">{text}</span>
    </div>
  );
}
