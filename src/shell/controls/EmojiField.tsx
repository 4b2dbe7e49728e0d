import type { ComponentProps } from "react";
import "./EmojiField.css";

interface EmojiFieldProps extends ComponentProps<"input"> {
  emoji: string;
  /** Its accessible name and its placeholder. */
  label: string;
}

/** The one large field of a sheet, focused when the sheet opens. */
export function EmojiField({ emoji, label, ...input }: EmojiFieldProps) {
  return (
    <div className="emoji-field">
      <span aria-hidden>{emoji}</span>
      <input
        className="field"
        aria-label={label}
        placeholder={label}
        enterKeyHint="done"
        autoComplete="off"
        data-autofocus
        {...input}
      />
    </div>
  );
}
