import type { ReactNode } from "react";
import { ChevronRightIcon } from "../../shell/icons";

interface FormRowProps {
  icon?: ReactNode;
  label: string;
  hint?: ReactNode;
  /** Where the label alone doesn't say what it is about. */
  ariaLabel?: string;
  /** Makes the row a button that leads on to a picker. */
  onPress?: () => void;
  disabled?: boolean;
  /** Takes the value away again. */
  clear?: { label: string; run: () => void } | false;
  /** A control at the end of the row. */
  children?: ReactNode;
}

/** One value of a form, chosen elsewhere or switched in place. */
export function FormRow(props: FormRowProps) {
  const { icon, label, hint, ariaLabel, onPress, disabled, clear, children } = props;
  const content = (
    <>
      {icon && <span className="set-icon">{icon}</span>}
      <span className="set-text">
        <span className="set-label">{label}</span>
        {hint && <span className="set-hint">{hint}</span>}
      </span>
    </>
  );
  const head = icon ? "set-head" : "set-head set-head--plain";
  return (
    <div className="set-row form-row">
      {onPress ? (
        <button
          type="button"
          className={head}
          aria-label={ariaLabel}
          disabled={disabled}
          onClick={onPress}
        >
          {content}
          {!clear && <ChevronRightIcon className="set-arrow" />}
        </button>
      ) : (
        <div className={head}>
          {content}
          {children}
        </div>
      )}
      {clear && (
        <button type="button" className="set-clear" aria-label={clear.label} onClick={clear.run}>
          ✕
        </button>
      )}
    </div>
  );
}
