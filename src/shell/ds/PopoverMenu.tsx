import { Popover } from "radix-ui";
import type { ReactElement, ReactNode } from "react";
import "./base";
import "./menu.css";

interface PopoverMenuProps {
  /** The button that opens the panel. */
  trigger: ReactElement;
  label: string;
  className?: string;
  children: ReactNode;
}

/** A panel at its trigger. What closes it when pressed stands in a `PopoverClose`. */
export function PopoverMenu({ trigger, label, className = "", children }: PopoverMenuProps) {
  return (
    <Popover.Root>
      <Popover.Trigger asChild>{trigger}</Popover.Trigger>
      <Popover.Portal>
        <Popover.Content
          className={`ds ds-menu ${className}`.trim()}
          aria-label={label}
          align="start"
          sideOffset={4}
          collisionPadding={8}
          data-lenis-prevent
        >
          {children}
        </Popover.Content>
      </Popover.Portal>
    </Popover.Root>
  );
}

export const PopoverClose = Popover.Close;
