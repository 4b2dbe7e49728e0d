import { GripVertical } from "lucide-react";
import type { ComponentProps } from "react";
import "./MoveButton.css";

/**
 * Picks up a card by keyboard. It only shows while it has the focus, because fingers and mice drag
 * the card itself.
 */
export function MoveButton({ name, ...props }: ComponentProps<"button"> & { name: string }) {
  return (
    <button type="button" className="move-button" aria-label={`Přesunout ${name}`} {...props}>
      <GripVertical />
    </button>
  );
}
