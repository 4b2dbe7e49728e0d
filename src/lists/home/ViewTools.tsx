import type { ReactNode } from "react";
import { GridIcon, RowsIcon } from "../../shell/icons";
import "./ViewTools.css";

export interface ViewToolsProps {
  inRows: boolean;
  onInRows: (inRows: boolean) => void;
  children?: ReactNode;
}

/** Switches cards between a grid and rows. Children are further buttons. */
export function ViewTools({ inRows, onInRows, children }: ViewToolsProps) {
  const choice = (label: string, icon: ReactNode, value: boolean) => (
    <button
      type="button"
      className={value === inRows ? "icon-btn is-active" : "icon-btn"}
      aria-label={label}
      aria-pressed={value === inRows}
      onClick={() => onInRows(value)}
    >
      {icon}
    </button>
  );
  return (
    <div className="view-tools">
      {choice("Mřížka", <GridIcon />, false)}
      {choice("Seznam", <RowsIcon />, true)}
      {children}
    </div>
  );
}
