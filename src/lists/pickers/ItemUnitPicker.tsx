import { useState } from "react";
import { FormFooter } from "../../shell/sheets/FormFooter";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { units } from "../../state/quantities";
import "./ItemUnitPicker.css";

interface ItemUnitPickerProps {
  value: string;
  onCancel: () => void;
  onPick: (unit: string) => void;
}

const isSameUnit = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

export function ItemUnitPicker({ value, onCancel, onPick }: ItemUnitPickerProps) {
  const [typed, setTyped] = useState(value);
  const current = value.trim();
  const isOwn = current !== "" && !units.some((unit) => isSameUnit(unit, current));
  return (
    <OverlaySheet
      title="Jednotka"
      subtitle="Vyber ze seznamu, nebo napiš vlastní"
      onClose={onCancel}
    >
      <form
        className="unit-picker"
        onSubmit={(event) => {
          event.preventDefault();
          onPick(typed.trim());
        }}
      >
        <div className="unit-picker__units">
          {[...(isOwn ? [current] : []), ...units].map((unit) => (
            <button
              key={unit}
              type="button"
              className="pill"
              aria-pressed={isSameUnit(unit, current)}
              onClick={() => onPick(unit)}
            >
              {unit}
            </button>
          ))}
        </div>
        <label className="field-label" htmlFor="own-unit">
          Vlastní jednotka
        </label>
        <input
          id="own-unit"
          className="field"
          placeholder="např. hrnek, balíček…"
          maxLength={24}
          autoComplete="off"
          enterKeyHint="done"
          data-autofocus
          value={typed}
          onChange={({ target }) => setTyped(target.value)}
        />
        <FormFooter submitLabel="Použít" onCancel={onCancel} />
      </form>
    </OverlaySheet>
  );
}
