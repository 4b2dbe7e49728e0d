import type { ColorValue } from "../../state/types";
import { ColorSheet } from "./ColorSheet";

interface ItemColorPickerProps {
  value: ColorValue | null;
  title?: string;
  onCancel: () => void;
  onPick: (color: ColorValue | null) => void;
}

export function ItemColorPicker({ title = "Vyber barvu položky", ...rest }: ItemColorPickerProps) {
  return (
    <ColorSheet
      title={title}
      subtitle="Pozadí řádku v košíku, Seznamu i kalendáři"
      withNone
      {...rest}
    />
  );
}
