import { Check } from "lucide-react";
import { colorHex, colorPalette, contrastTextColor } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import "./ColorSwatches.css";

interface ColorSwatchesProps {
  value: ColorValue | null;
  columns: number;
  onPick: (color: ColorValue) => void;
}

/** The colour palette of desktop-v2. */
export function ColorSwatches({ value, columns, onPick }: ColorSwatchesProps) {
  return (
    <div className="color-swatches" style={{ "--columns": columns }}>
      {colorPalette.map((color) => {
        const hex = colorHex(color.value);
        const isChosen = color.value === value;
        return (
          <button
            key={color.value}
            type="button"
            title={color.label}
            aria-label={color.label}
            aria-pressed={isChosen}
            style={{ "--dot": hex, color: contrastTextColor(hex) }}
            onClick={() => onPick(color.value)}
          >
            {isChosen && <Check />}
          </button>
        );
      })}
    </div>
  );
}
