import type { MapSymbol } from "../state/types";
import { foldSearchText } from "../utils/foldSearchText";
import { customSymbolGroup, mapSymbolGroups } from "./mapSymbols";

interface PickerGroup {
  id: string;
  name: string;
  symbols: readonly MapSymbol[];
}

/** The built-in groups, then the user's own symbols if there are any. */
export function symbolPickerGroups(custom: readonly MapSymbol[]): readonly PickerGroup[] {
  if (!custom.length) return mapSymbolGroups;
  return [...mapSymbolGroups, { ...customSymbolGroup, symbols: custom }];
}

/** Matches labels and group names, so a group's name lists the whole group. */
export function searchSymbols(groups: readonly PickerGroup[], text: string): MapSymbol[] {
  const query = foldSearchText(text).trim();
  return groups.flatMap(({ name, symbols }) =>
    symbols.filter(({ label }) => foldSearchText(`${label} ${name}`).includes(query)),
  );
}
