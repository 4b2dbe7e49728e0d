import { useHaptics } from "../haptics/useHaptics";

interface ToggleProps {
  on: boolean;
  onToggle: (on: boolean) => void;
  ariaLabel: string;
  /** The switch stays focusable, so that it can be disabled while its own change is saved. */
  disabled?: boolean;
}

export function Toggle({ on, onToggle, ariaLabel, disabled }: ToggleProps) {
  const { impact } = useHaptics();
  return (
    <button
      type="button"
      role="switch"
      className={on ? "toggle on" : "toggle"}
      aria-checked={on}
      aria-label={ariaLabel}
      aria-disabled={disabled}
      onClick={(event) => {
        event.stopPropagation();
        if (disabled) return;
        impact();
        onToggle(!on);
      }}
    />
  );
}
