import { type DragGroup, type Drop, flatGroupKey, groupUnder } from "../../lists/rows/boardDrop";
import type { MapPlace, MapSymbol } from "../../state/types";

/** Takes the places whose symbol this device doesn't know. */
export const otherGroupKey = "other";

export interface PlaceGroup {
  key: string;
  items: MapPlace[];
}

interface Grouping {
  /** Null for one list without headings. */
  symbols: readonly MapSymbol[] | null;
  /** Whether the place is listed at the end, with the ticked ones. */
  sinks: (place: MapPlace) => boolean;
}

/** Sorted places as the list shows them: groups in the order of the symbols, then the ticked ones. */
export function groupPlaces(places: readonly MapPlace[], { symbols, sinks }: Grouping) {
  const open = places.filter((place) => !sinks(place));
  const done = places.filter(sinks);
  if (!symbols) return { groups: [{ key: flatGroupKey, items: [...open, ...done] }], done: [] };

  const byKey = new Map<string, MapPlace[]>(symbols.map(({ code }) => [code, []]));
  const others: MapPlace[] = [];
  for (const place of open) (byKey.get(place.symbol ?? "") ?? others).push(place);
  const groups: PlaceGroup[] = [...byKey, [otherGroupKey, others] as const]
    .map(([key, items]) => ({ key, items }))
    .filter(({ items }) => items.length);
  return { groups, done };
}

/** What a drop changes; null for one into "Ostatní" from elsewhere, which is no symbol to give. */
export function placeMoveOf({ itemId, category, beforeId }: Drop, groups: readonly DragGroup[]) {
  if (category !== otherGroupKey) return { symbol: category, beforeId };
  return groupUnder(groups, itemId)?.key === otherGroupKey ? { symbol: null, beforeId } : null;
}
