import {
  type ComponentProps,
  type ReactNode,
  useId,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { selectByArrowKeys } from "../controls/selectByArrowKeys";
import "./base";
import "./formParts.css";

/** The look of single-line text inputs in modal forms. */
export const modalInputClass = "ds-input";

interface ModalFieldProps {
  label: string;
  hint?: string;
  className?: string;
  children: ReactNode;
}

export function ModalField({ label, hint, className = "", children }: ModalFieldProps) {
  const field = useRef<HTMLLabelElement>(null);
  const captionId = useId();
  const [control, setControl] = useState<HTMLElement | null>();
  useLayoutEffect(() => setControl(field.current?.control), []);
  // A label would forward clicks to its first button, so around buttons it acts as a group. Radio
  // buttons have a group of their own.
  const isGroup = control instanceof HTMLButtonElement;
  const group = control?.role !== "radio" && { role: "group", "aria-labelledby": captionId };
  return (
    // biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children
    <label
      ref={field}
      className={`ds-field ${className}`.trim()}
      {...(isGroup && { htmlFor: "", ...group })}
    >
      <span className="ds-field__label">
        <span id={captionId}>{label}</span>
        {hint && <span className="ds-field__hint">{hint}</span>}
      </span>
      {children}
    </label>
  );
}

type ChipOption<Value> = readonly [value: Value, label: string, color?: string | null];

interface ChipOptionsProps<Value> {
  /** The accessible name of the group. */
  name: string;
  options: readonly ChipOption<Value>[];
  value: Value | null | undefined;
  onChange: (value: Value) => void;
  testId?: string;
}

/** Options that have a colour are dots: only the chosen one shows its label. */
export function ChipOptions<Value extends string | number>({
  name,
  options,
  value,
  onChange,
  testId,
}: ChipOptionsProps<Value>) {
  const tabStop = options.find(([option]) => option === value) ?? options[0];
  return (
    <div
      role="radiogroup"
      aria-label={name}
      className={options.length > 12 ? "ds-options ds-options--many" : "ds-options"}
      onKeyDown={selectByArrowKeys}
    >
      {options.map(([option, label, color]) => {
        const isDot = color && option !== value;
        return (
          <button
            key={option}
            type="button"
            className={isDot ? "ds-option ds-option--dot" : "ds-option"}
            role="radio"
            aria-checked={option === value}
            tabIndex={option === tabStop?.[0] ? 0 : -1}
            aria-label={isDot ? label : undefined}
            title={isDot ? label : undefined}
            data-testid={testId && `${testId}-${option}`}
            onClick={() => onChange(option)}
          >
            {color && <span className="ds-dot" style={{ "--dot": color }} />}
            {!isDot && label}
          </button>
        );
      })}
    </div>
  );
}

/** An action button styled like one of the `ChipOptions`. */
export function ToolbarChip({ className = "", ...rest }: ComponentProps<"button">) {
  return <button type="button" className={`ds-option ${className}`.trim()} {...rest} />;
}

interface ToggleRowProps {
  label: string;
  /** The accessible name, if the label changes with the state. */
  name?: string;
  hint?: string;
  checked: boolean;
  onChange: (checked: boolean) => void;
  disabled?: boolean;
  testId?: string;
}

export function ToggleRow({
  label,
  name,
  hint,
  checked,
  onChange,
  disabled = false,
  testId,
}: ToggleRowProps) {
  return (
    <button
      type="button"
      role="switch"
      className="ds-toggle-row"
      aria-label={name}
      aria-description={name && hint}
      aria-checked={checked}
      disabled={disabled}
      data-testid={testId}
      onClick={() => onChange(!checked)}
    >
      <span>
        <b>{label}</b>
        {hint && <span className="ds-muted">{hint}</span>}
      </span>
      <span className="ds-switch" />
    </button>
  );
}
