import { useHaptics } from "../haptics/useHaptics";

interface ToggleProps {
  on: boolean;
  onToggle: (on: boolean) => void;
  ariaLabel: string;
}

export function Toggle({ on, onToggle, ariaLabel }: ToggleProps) {
  const { impact } = useHaptics();
  return (
    <button
      type="button"
      role="switch"
      className={on ? "toggle on" : "toggle"}
      aria-checked={on}
      aria-label={ariaLabel}
      onClick={(event) => {
        event.stopPropagation();
        impact();
        onToggle(!on);
      }}
    />
  );
}
