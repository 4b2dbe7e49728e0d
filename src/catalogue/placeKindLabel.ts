/*
 * Chooses the first text that tells something about a place: the kind from its brief, its own
 * label, the label of its symbol, then a fixed phrase.
 */
import type { ListItem, MapPlace, MapSymbol } from "../state/types";
import { mapSymbolLabel } from "./mapSymbols";

type PlaceItem = Pick<ListItem, "name" | "placeLabel"> & Pick<MapPlace, "symbol">;

interface Known {
  mapPlace?: MapPlace | null;
  brief?: { kind?: string | null } | null;
  symbols?: readonly MapSymbol[];
}

/** The line under a place's name that says what it is. */
export function placeKindLabel(item: PlaceItem, { mapPlace, brief, symbols }: Known = {}): string {
  const label = item.placeLabel?.trim();
  // Uses || rather than ??, because a blank symbol trims to "" and must give way to the map
  // place's.
  const symbol = item.symbol?.trim() || mapPlace?.symbol?.trim();
  // A label equal to the name is skipped, as it would only repeat it. A symbol code not in the
  // list gives mapSymbolLabel's "Označené místo" instead of the last phrase.
  return (
    brief?.kind?.trim() ||
    (label !== item.name.trim() && label) ||
    (symbol ? mapSymbolLabel(symbol, symbols) : "Místo z mapy")
  );
}
