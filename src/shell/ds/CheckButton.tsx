import { Check } from "lucide-react";
import "./base";
import "./CheckButton.css";

interface CheckButtonProps {
  done: boolean;
  onClick: () => void;
  label?: string;
  size?: number;
  disabled?: boolean;
  testId?: string;
}

/** A round checkbox. Its click doesn't propagate to the row. */
export function CheckButton({
  done,
  onClick,
  label = "Hotovo",
  size = 14,
  disabled = false,
  testId,
}: CheckButtonProps) {
  return (
    <button
      type="button"
      role="checkbox"
      className="ds-check"
      style={{ "--size": `${size}px` }}
      aria-checked={done}
      aria-label={label}
      disabled={disabled}
      data-testid={testId}
      onClick={(event) => {
        event.stopPropagation();
        event.preventDefault();
        onClick();
      }}
    >
      {done && <Check />}
    </button>
  );
}
