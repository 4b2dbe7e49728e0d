import type { ComponentProps, ReactNode } from "react";
import "./PropRow.css";

export function PropRow({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div className="prop-row">
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  );
}

interface PropValueProps extends ComponentProps<"button"> {
  /** Styles the text as a placeholder. */
  isMissing?: boolean;
}

/** A button when it has `onClick`, else plain text. */
export function PropValue({ isMissing = false, children, ...button }: PropValueProps) {
  const className = isMissing ? "prop-value is-missing" : "prop-value";
  if (!button.onClick) return <span className={className}>{children}</span>;
  return (
    <button type="button" {...button} className={className}>
      {children}
    </button>
  );
}
