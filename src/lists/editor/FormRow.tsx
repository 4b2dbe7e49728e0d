import type { ReactNode } from "react";
import { ChevronRightIcon } from "../../shell/icons";

interface FormRowProps {
  icon?: ReactNode;
  label: string;
  hint?: ReactNode;
  /** For when the visible label doesn't name the field. */
  ariaLabel?: string;
  /** Makes the row a button that opens a picker. */
  onPress?: () => void;
  disabled?: boolean;
  /** Shows a button that clears the value. */
  clear?: { label: string; run: () => void } | false;
  /** A switch at the end of the row; a press anywhere on the row reaches it. */
  children?: ReactNode;
}

/** A form row whose value is chosen in a picker or set by an inline control. */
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
  const Head = children ? "label" : "div";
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
        <Head className={head}>
          {content}
          {children}
        </Head>
      )}
      {clear && (
        <button type="button" className="set-clear" aria-label={clear.label} onClick={clear.run}>
          ✕
        </button>
      )}
    </div>
  );
}
