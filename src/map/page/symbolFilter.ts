import { customSymbolGroup, mapSymbolGroups } from "../../catalogue/mapSymbols";
import type { MapPlace, MapSymbol } from "../../state/types";

export interface FilterGroup {
  id: string;
  name: string;
  color?: string;
  symbols: MapSymbol[];
}

/** Offers the symbols that are in use, and the chosen ones, so that they can be unchosen. */
export function filterGroups(
  places: readonly MapPlace[],
  custom: MapSymbol[],
  chosen: readonly string[],
): FilterGroup[] {
  const offered = new Set([...places.map(({ symbol }) => symbol), ...chosen]);
  const groups: FilterGroup[] = [...mapSymbolGroups, { ...customSymbolGroup, symbols: custom }];
  return groups
    .map((group) => ({ ...group, symbols: group.symbols.filter(({ code }) => offered.has(code)) }))
    .filter(({ symbols }) => symbols.length);
}

/** Removes the codes when all of them are chosen, else adds the missing ones. */
export function toggleCodes(chosen: readonly string[], codes: readonly string[]): string[] {
  return codes.every((code) => chosen.includes(code))
    ? chosen.filter((code) => !codes.includes(code))
    : [...new Set([...chosen, ...codes])];
}
