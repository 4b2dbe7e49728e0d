import { type ReactNode, useState } from "react";
import { selectByArrowKeys } from "../../shell/controls/selectByArrowKeys";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { colorClass, colorPalette, colorVars } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import "./ColorSheet.css";
import { paletteTabStop } from "./paletteTabStop";

interface ColorSheetProps<Value extends ColorValue | null> {
  title: string;
  subtitle: string;
  value: Value;
  /** Offers "no colour". */
  withNone?: null extends Value ? true : false;
  onCancel: () => void;
  onPick: (color: Value) => void;
}

/** A colour picker. A tap only selects a colour; "Použít" applies it. */
export function ColorSheet<Value extends ColorValue | null>({
  title,
  subtitle,
  value,
  withNone,
  onCancel,
  onPick,
}: ColorSheetProps<Value>) {
  const [selected, setSelected] = useState<ColorValue | null>(value);
  return (
    <OverlaySheet title={title} subtitle={subtitle} onClose={onCancel}>
      <ColorGrid value={selected} onPick={setSelected}>
        {withNone && (
          <button
            type="button"
            className="color-picker__none"
            aria-label="Bez barvy"
            title="Bez barvy"
            role="radio"
            aria-checked={selected === null}
            tabIndex={selected === null ? 0 : -1}
            onClick={() => setSelected(null)}
          />
        )}
      </ColorGrid>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
        <button
          type="button"
          className="btn btn--primary"
          onClick={() => onPick(selected as Value)}
        >
          Použít
        </button>
      </div>
    </OverlaySheet>
  );
}

interface ColorGridProps {
  value: ColorValue | null;
  onPick: (color: ColorValue) => void;
  /** Choices before the palette. One of them is chosen while `value` is null. */
  children?: ReactNode;
}

export function ColorGrid({ value, onPick, children }: ColorGridProps) {
  const tabStop = value === null ? null : paletteTabStop(value);
  return (
    <div
      role="radiogroup"
      aria-label="Barva"
      className="color-picker__colors"
      onKeyDown={selectByArrowKeys}
    >
      {children}
      {colorPalette.map(({ value: color, label }) => (
        <button
          key={color}
          type="button"
          className={colorClass(color)}
          style={colorVars(color)}
          aria-label={label}
          title={label}
          role="radio"
          aria-checked={value === color}
          tabIndex={color === tabStop ? 0 : -1}
          onClick={() => onPick(color)}
        />
      ))}
    </div>
  );
}
