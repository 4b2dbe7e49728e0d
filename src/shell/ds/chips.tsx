import type { ComponentProps, ReactNode } from "react";
import "./base";
import "./chips.css";

interface ChipProps extends ComponentProps<"span"> {
  /** Adds a dot of this colour. */
  color?: string;
}

/** A short fact. */
export function Chip({ color, className, style, children, ...rest }: ChipProps) {
  const classes = ["ds-chip", color && "ds-chip--dot", className];
  return (
    <span
      className={classes.filter(Boolean).join(" ")}
      style={{ "--dot": color, ...style }}
      {...rest}
    >
      {typeof children === "string" ? <span className="ds-ellipsis">{children}</span> : children}
    </span>
  );
}

interface InitialsAvatarProps extends ComponentProps<"span"> {
  initials: string;
  color?: string;
  size?: number;
}

export function InitialsAvatar({ initials, color, size = 20, ...rest }: InitialsAvatarProps) {
  return (
    <span className="ds-avatar" style={{ "--dot": color, "--size": `${size}px` }} {...rest}>
      {initials}
    </span>
  );
}

export function Kbd({ children }: { children: ReactNode }) {
  return <kbd className="ds-kbd">{children}</kbd>;
}
