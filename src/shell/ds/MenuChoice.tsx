import { Check } from "lucide-react";
import type { ReactNode } from "react";

interface MenuChoiceProps {
  chosen: boolean;
  onClick: () => void;
  children: ReactNode;
}

/** One of the choices in a `PopoverMenu`; the chosen one has a check mark. */
export function MenuChoice({ chosen, onClick, children }: MenuChoiceProps) {
  return (
    <button type="button" className="ds-menu__item" aria-pressed={chosen} onClick={onClick}>
      {children}
      {chosen && <Check className="ds-menu__check" />}
    </button>
  );
}
