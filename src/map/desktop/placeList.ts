import {
  customSymbolGroup,
  mapSymbolColor,
  mapSymbolEmoji,
  mapSymbolGroups,
  mapSymbolLabel,
} from "../../catalogue/mapSymbols";
import type { MapPlace, MapSymbol } from "../../state/types";
import { foldSearchText } from "../../utils/foldSearchText";
import { isOwnPlace, sortPlaces } from "../placeRecords";

type Symbols = readonly MapSymbol[];

export interface SymbolLook {
  emoji: string;
  label: string;
  color: string;
}

export interface ListedPlace {
  place: MapPlace;
  look: SymbolLook;
  /** None for a symbol that this device doesn't know. */
  group?: string;
}

export interface GroupChip {
  id: string;
  name: string;
  color?: string;
}

export const allGroups = "all";

export function symbolLook(code: string | null | undefined, symbols: Symbols): SymbolLook {
  return {
    emoji: mapSymbolEmoji(code, symbols),
    label: mapSymbolLabel(code, symbols),
    color: mapSymbolColor(code, symbols),
  };
}

/** The user's own places, then those shared with them. */
export function listPlaces(places: readonly MapPlace[], symbols: Symbols, withShared: boolean) {
  const sorted = sortPlaces(places);
  const shared = withShared ? sorted.filter((place) => !isOwnPlace(place)) : [];
  return [...sorted.filter(isOwnPlace), ...shared].map((place): ListedPlace => {
    const symbol = symbols.find(({ code }) => code === place.symbol);
    const group = symbol && (symbol.group ?? customSymbolGroup.id);
    return { place, group, look: symbolLook(place.symbol, symbol ? [symbol] : []) };
  });
}

export function groupChips(listed: readonly ListedPlace[], symbols: Symbols): GroupChip[] {
  const used = new Set(listed.map(({ group }) => group));
  const custom = { ...customSymbolGroup, color: symbols.find(({ group }) => !group)?.color };
  const groups = [...mapSymbolGroups, custom].filter(({ id }) => used.has(id));
  return [{ id: allGroups, name: "Vše" }, ...groups];
}

export function filterPlaces(listed: readonly ListedPlace[], chosen: string, query: string) {
  const wanted = foldSearchText(query.trim());
  return listed.filter(
    ({ place, group }) =>
      (chosen === allGroups || group === chosen) &&
      foldSearchText(`${place.name ?? ""} ${place.addr ?? ""}`).includes(wanted),
  );
}
