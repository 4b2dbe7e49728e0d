import type { ComponentProps } from "react";

interface ToolButtonProps extends ComponentProps<"button"> {
  /** Its name and tooltip. */
  label: string;
  pressed?: boolean;
}

export function ToolButton({ label, pressed, className = "", ...rest }: ToolButtonProps) {
  return (
    <button
      type="button"
      className={`drawing-tool ${className}`}
      title={label}
      aria-label={label}
      aria-pressed={pressed}
      {...rest}
    />
  );
}
