interface ToggleProps {
  on: boolean;
  onToggle: (on: boolean) => void;
  ariaLabel: string;
}

export function Toggle({ on, onToggle, ariaLabel }: ToggleProps) {
  return (
    <button
      type="button"
      role="switch"
      className={on ? "toggle on" : "toggle"}
      aria-checked={on}
      aria-label={ariaLabel}
      onClick={(event) => {
        event.stopPropagation();
        onToggle(!on);
      }}
    />
  );
}
