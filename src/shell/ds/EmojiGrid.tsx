import type { ReactNode } from "react";
import "./base";
import "./EmojiGrid.css";

interface EmojiGridProps {
  emojis: readonly string[];
  columns: number;
  value: string;
  /** Highlight colour of the selected emoji. */
  color: string;
  onPick: (emoji: string) => void;
  /** For emojis that are rendered as an image. */
  render?: (emoji: string) => ReactNode;
}

export function EmojiGrid({ emojis, columns, value, color, onPick, render }: EmojiGridProps) {
  return (
    <div className="ds-emoji-grid" style={{ "--dot": color, "--columns": columns }}>
      {emojis.map((emoji) => (
        <button
          key={emoji}
          type="button"
          aria-label={emoji}
          aria-pressed={emoji === value}
          onClick={() => onPick(emoji)}
        >
          <span className="ds-emoji">{render?.(emoji) ?? emoji}</span>
        </button>
      ))}
    </div>
  );
}
