import { colorPalette } from "../../state/colors";
import type { ColorValue } from "../../state/types";

/** The colour of the palette that Tab leads to: the chosen one, or the first if that isn't in it. */
export function paletteTabStop(chosen: ColorValue | null): ColorValue | undefined {
  return (colorPalette.find(({ value }) => value === chosen) ?? colorPalette[0])?.value;
}
