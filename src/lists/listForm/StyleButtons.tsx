import type { ReactNode } from "react";
import { colorClass, colorVars } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import "./StyleButtons.css";

interface StyleButtonsProps {
  /** Ends the labels: "Změnit ikonu košíku". */
  of: "košíku" | "receptu";
  icon: ReactNode;
  color: ColorValue;
  onOpenPicker: (picker: "icon" | "color") => void;
  children?: ReactNode;
}

/** The icon and colour of a list or recipe, as buttons that open their pickers. */
export function StyleButtons({ of, icon, color, onOpenPicker, children }: StyleButtonsProps) {
  return (
    <div className="style-buttons">
      <button
        type="button"
        className="set-icon"
        aria-label={`Změnit ikonu ${of}`}
        onClick={() => onOpenPicker("icon")}
      >
        {icon}
      </button>
      <button
        type="button"
        className="set-icon"
        aria-label={`Změnit barvu ${of}`}
        onClick={() => onOpenPicker("color")}
      >
        <span className={`style-buttons__color ${colorClass(color)}`} style={colorVars(color)} />
      </button>
      {children}
    </div>
  );
}
