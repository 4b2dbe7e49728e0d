import type { ComponentProps, ReactNode } from "react";
import "./base";
import "./buttons.css";

interface IconButtonProps extends Omit<ComponentProps<"button">, "children"> {
  icon: ReactNode;
  /** Accessible name and tooltip. */
  label: string;
  /** Set only for toggle buttons. */
  active?: boolean;
  testId?: string;
}

export function IconButton({ icon, label, active, testId, className, ...rest }: IconButtonProps) {
  return (
    <button
      type="button"
      className={`ds-icon-button ${className ?? ""}`.trim()}
      title={label}
      aria-label={label}
      aria-pressed={active}
      data-testid={testId}
      {...rest}
    >
      {icon}
    </button>
  );
}

interface ToolbarButtonProps extends ComponentProps<"button"> {
  icon?: ReactNode;
  /** The main action of the page: one at most. */
  primary?: boolean;
  /** Borderless, for minor actions. */
  quiet?: boolean;
  testId?: string;
}

/** In a narrow window a secondary button shows only its icon. */
export function ToolbarButton({
  icon,
  primary = false,
  quiet = false,
  testId,
  children,
  ...rest
}: ToolbarButtonProps) {
  const canShrink = icon && !primary;
  const look = primary ? "ds-button--primary" : quiet ? "ds-button--quiet" : "";
  return (
    <button
      type="button"
      className={`ds-button ${look}`.trim()}
      title={canShrink && typeof children === "string" ? children : undefined}
      data-testid={testId}
      {...rest}
    >
      {icon}
      {canShrink ? <span className="ds-button__label">{children}</span> : children}
    </button>
  );
}
