import type { ColorValue } from "../../state/types";
import { ColorSheet } from "./ColorSheet";

interface ListColorPickerProps {
  value?: ColorValue;
  title?: string;
  onCancel: () => void;
  onPick: (color: ColorValue) => void;
}

export function ListColorPicker({
  value = 1,
  title = "Vyber barvu košíku",
  ...rest
}: ListColorPickerProps) {
  return (
    <ColorSheet
      title={title}
      subtitle="Barva karty v přehledu i v detailu"
      value={value}
      {...rest}
    />
  );
}
