import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from "react";
import { closeWhenLeft } from "../closeWhenLeft";
import { MoreIcon } from "../icons";
import "./InlineActions.css";

const closeAfterMs = 3000;

export interface InlineAction {
  key: string;
  label: string;
  icon: ReactNode;
  onClick: () => void;
}

interface InlineActionsProps {
  actions: InlineAction[];
  /** Shown in place of the three dots. */
  toggle?: ReactNode;
  onOpenChange?: (open: boolean) => void;
  alwaysOpen?: boolean;
  disabled?: boolean;
}

/** A tray of row actions behind a toggle. Closes automatically, unless the keyboard focus is in it. */
export function InlineActions({
  actions,
  toggle,
  onOpenChange,
  alwaysOpen = false,
  disabled = false,
}: InlineActionsProps) {
  const [opened, setOpened] = useState(false);
  const open = opened || alwaysOpen;
  const root = useRef<HTMLSpanElement>(null);
  const tray = useRef<HTMLSpanElement>(null);
  const toggleButton = useRef<HTMLButtonElement>(null);

  const reportOpen = useEffectEvent((open: boolean) => onOpenChange?.(open));
  useEffect(() => reportOpen(open), [open]);

  const close = () => {
    // The focused button is about to unmount.
    if (tray.current?.contains(document.activeElement)) toggleButton.current?.focus();
    setOpened(false);
  };
  const closeByItself = useEffectEvent(close);
  useEffect(() => {
    if (!root.current || !opened || alwaysOpen) return;
    return closeWhenLeft(root.current, closeAfterMs, () => closeByItself());
  }, [opened, alwaysOpen]);

  const classes = ["inline-actions", open && "open", alwaysOpen && "always-open"];
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only stops propagation
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <span
      ref={root}
      className={classes.filter(Boolean).join(" ")}
      onClick={(event) => event.stopPropagation()}
    >
      {!alwaysOpen && (
        <button
          ref={toggleButton}
          type="button"
          className={toggle ? "ia-toggle ia-toggle-bare" : "icon-btn ia-toggle"}
          aria-label={open ? "Skrýt akce" : "Další akce"}
          aria-expanded={open}
          disabled={disabled}
          onClick={() => setOpened(!opened)}
        >
          {toggle ?? <MoreIcon />}
        </button>
      )}
      {open && (
        <span ref={tray} className="ia-tray">
          {actions.map(({ key, label, icon, onClick }) => (
            <button
              key={key}
              type="button"
              className="icon-btn"
              aria-label={label}
              title={label}
              onClick={() => {
                if (!alwaysOpen) close();
                onClick();
              }}
            >
              {icon}
            </button>
          ))}
        </span>
      )}
    </span>
  );
}
