import type { ReactNode } from "react";

interface FormFooterProps {
  submitLabel: string;
  submitDisabled?: boolean;
  onCancel: () => void;
  /** Rendered before the two buttons. */
  children?: ReactNode;
}

/** The cancel and submit buttons at the end of a sheet's form. */
export function FormFooter({ submitLabel, submitDisabled, onCancel, children }: FormFooterProps) {
  return (
    <div className="sheet-foot">
      {children}
      <button type="button" className="btn" onClick={onCancel}>
        Zrušit
      </button>
      <button type="submit" className="btn btn--primary" disabled={submitDisabled}>
        {submitLabel}
      </button>
    </div>
  );
}
