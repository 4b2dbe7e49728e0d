import { Check } from "lucide-react";
import { focusByArrowKeys } from "../../shell/controls/selectByArrowKeys";
import { colorHex, colorPalette, contrastTextColor } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import "./ColorSwatches.css";
import { paletteTabStop } from "./paletteTabStop";

interface ColorSwatchesProps {
  value: ColorValue | null;
  columns: number;
  onPick: (color: ColorValue) => void;
}

/** The colour palette of desktop-v2. */
export function ColorSwatches({ value, columns, onPick }: ColorSwatchesProps) {
  const tabStop = paletteTabStop(value);
  return (
    <div
      role="radiogroup"
      aria-label="Barva"
      className="color-swatches"
      style={{ "--columns": columns }}
      // Not `selectByArrowKeys`: in a menu the first pick closes it.
      onKeyDown={focusByArrowKeys}
    >
      {colorPalette.map((color) => {
        const hex = colorHex(color.value);
        const isChosen = color.value === value;
        return (
          <button
            key={color.value}
            type="button"
            title={color.label}
            aria-label={color.label}
            role="radio"
            aria-checked={isChosen}
            tabIndex={color.value === tabStop ? 0 : -1}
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
