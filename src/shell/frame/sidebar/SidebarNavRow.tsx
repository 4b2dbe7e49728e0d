import { motion } from "motion/react";
import type { ReactNode } from "react";
import { revealElement } from "../../../utils/revealElement";
import { pillSpring } from "../../ds/animation";

interface SidebarNavRowProps {
  /** Rows of one menu share the sliding highlight and the prefix of their test ids. */
  menu?: "sidebar" | "settings";
  id: string;
  label: string;
  icon: ReactNode;
  /** Shown unless it is 0. */
  badge?: string | number;
  active: boolean;
  onClick: () => void;
}

export function SidebarNavRow({
  menu = "sidebar",
  id,
  label,
  icon,
  badge,
  active,
  onClick,
}: SidebarNavRowProps) {
  return (
    <button
      ref={active ? revealElement : undefined}
      type="button"
      className="ds-nav-row"
      aria-current={active ? "page" : undefined}
      data-testid={`${menu}-nav-${id}`}
      onClick={onClick}
    >
      {active && (
        <motion.span
          className="ds-nav-row__pill"
          layoutId={`${menu}-pill`}
          // Animate only between rows, not when the row itself moves.
          layoutDependency={id}
          transition={pillSpring}
        />
      )}
      {icon}
      <span className="ds-nav-row__label ds-ellipsis">{label}</span>
      {badge ? <span className="ds-nav-row__badge">{badge}</span> : null}
    </button>
  );
}
