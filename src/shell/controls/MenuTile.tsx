import type { ReactNode } from "react";
import "./MenuTile.css";

interface MenuTileProps {
  icon: ReactNode;
  label: string;
  ariaLabel?: string;
  title?: string;
  disabled?: boolean;
  onClick: () => void;
}

/** One action of a menu, for use inside a "menu-grid". */
export function MenuTile({ icon, label, ariaLabel, ...button }: MenuTileProps) {
  return (
    <button type="button" className="menu-tile" aria-label={ariaLabel} {...button}>
      {icon}
      <span>{label}</span>
    </button>
  );
}
