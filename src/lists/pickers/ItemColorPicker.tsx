import { useState } from "react";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { colorClass, colorPalette, colorVars } from "../../state/colors";
import type { ColorValue } from "../../state/types";
import "./ItemColorPicker.css";

interface ItemColorPickerProps {
  value: ColorValue | null;
  title?: string;
  onCancel: () => void;
  onPick: (color: ColorValue | null) => void;
}

export function ItemColorPicker({
  value,
  title = "Vyber barvu položky",
  onCancel,
  onPick,
}: ItemColorPickerProps) {
  const [selected, setSelected] = useState(value);
  return (
    <OverlaySheet
      title={title}
      subtitle="Pozadí řádku v košíku, Seznamu i kalendáři"
      onClose={onCancel}
    >
      <div className="color-picker__colors">
        <button
          type="button"
          className="color-picker__none"
          aria-label="Bez barvy"
          title="Bez barvy"
          aria-pressed={selected === null}
          onClick={() => setSelected(null)}
        />
        {colorPalette.map(({ value: color, label }) => (
          <button
            key={color}
            type="button"
            className={colorClass(color)}
            style={colorVars(color)}
            aria-label={label}
            title={label}
            aria-pressed={selected === color}
            onClick={() => setSelected(color)}
          />
        ))}
      </div>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
        <button type="button" className="btn btn--primary" onClick={() => onPick(selected)}>
          Použít
        </button>
      </div>
    </OverlaySheet>
  );
}
