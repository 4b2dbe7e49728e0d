import { useMemo, useState } from "react";
import type { MapPlace } from "../state/types";
import { useAppState } from "../state/useAppState";
import { formatCoordinates, isPoint, type Point } from "../utils/geo";
import {
  findSavedMatch,
  type MapSelection,
  selectionOfPlace,
  syncSelectedPlaceWithMark,
  unnamedPlace,
} from "./selection";
import { lookUpPoint, type PlaceHint } from "./whatsHerePlace";

interface Selected {
  /** Differs for each act of selecting, and stays when the lookup names the point. */
  key: number;
  selection: MapSelection;
  /** False when the selected thing has a pin of its own. */
  marker: boolean;
  resolving: boolean;
}

let lastKey = 0;

/** What is selected on a map. Selecting and clearing both end a running lookup. */
export function useMapSelection() {
  const [selected, setSelected] = useState<Selected | null>(null);
  const places = useAppState((state) => state.mapPlaces);

  const actions = useMemo(
    () => ({
      selectPoint(selection: MapSelection, { marker = true } = {}): void {
        setSelected({ key: ++lastKey, selection, marker, resolving: false });
      },
      clearSelection: () => setSelected(null),
      /** Selects the bare point at once, and names it when the server has answered. */
      async selectAndLookUp({ lat, lng }: Point, hint?: PlaceHint | null): Promise<void> {
        const key = ++lastKey;
        const address = formatCoordinates({ lat, lng });
        const { label, categoryId } = hint ?? {};
        const bare = { name: unnamedPlace, address, lat, lng, type: "coords", label, categoryId };
        setSelected({ key, selection: bare, marker: true, resolving: true });
        const found = await lookUpPoint({ lat, lng }, hint);
        const selection = found.type === "coords" ? bare : found;
        setSelected((now) => (now?.key === key ? { ...now, selection, resolving: false } : now));
      },
    }),
    [],
  );

  const stored = selected?.selection ?? null;
  const saved = useMemo(() => findSavedMatch(places, stored), [places, stored]);
  const selection = useMemo(
    () => (stored && saved ? syncSelectedPlaceWithMark(stored, saved) : stored),
    [stored, saved],
  );
  // The card of a saved place goes with the place.
  if (stored?.markId && saved?.id !== stored.markId) setSelected(null);

  return {
    ...actions,
    /** Makes the selection follow a saved place's edits, which a point that only matches it doesn't. */
    selectPlace(place: MapPlace): void {
      if (stored?.markId === place.id || !isPoint(place)) return;
      actions.selectPoint(selectionOfPlace(place), { marker: false });
    },
    selection,
    /** The saved place that the selection stands for. */
    saved,
    selectionKey: selected?.key ?? 0,
    resolving: selected?.resolving ?? false,
    hasMarker: selected?.marker ?? false,
  };
}
