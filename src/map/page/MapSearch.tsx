import { useAtom } from "jotai";
import { latLngBounds } from "leaflet";
import { RotateCw, X } from "lucide-react";
import { useEffect, useState } from "react";
import type { MapyPlace } from "../../sync/calls/mapy";
import type { Point } from "../../utils/geo";
import { selectionOfFound } from "../foundPlaces";
import { currentSearchArea } from "../leaflet/camera";
import { mapSearchOpenAtom } from "../mapAtoms";
import { MapSearchSheet } from "../search/MapSearchSheet";
import { chipsOf, type MapResultSet } from "../search/resultSets";
import { useDocumentClass, useMapPage } from "./mapPage";
import type { SearchResults } from "./useSearchResults";

const foundZoom = 16;

/** Ties the search sheet to this map. */
export function MapSearch({ results }: { results: SearchResults }) {
  const { map, config, position, isCurrent, isListView, pickPlace, moveMapQuietly } = useMapPage();
  const [isRequested, setOpen] = useAtom(mapSearchOpenAtom);
  const [origin, setOrigin] = useState<Point | null>(null);
  const isShown = isCurrent && !isListView;
  const open = isRequested && isShown;
  useDocumentClass("map-search-open", open);
  useEffect(() => (isShown ? () => setOpen(false) : undefined), [isShown, setOpen]);

  const getNear = () => map && currentSearchArea(map);

  function show(set: MapResultSet | null, items: MapyPlace[]): void {
    results.showResults(set, items);
    // The sheet closes with the results of a text search, which may lie anywhere.
    if (set?.kind !== "query") return;
    const bounds = latLngBounds(items.map(({ lat, lng }) => [lat, lng]));
    moveMapQuietly((view) => view.fitBounds(bounds, { padding: [48, 48], maxZoom: foundZoom }));
  }

  function pick(place: MapyPlace): void {
    pickPlace(selectionOfFound(place));
    moveMapQuietly((view) => view.setView([place.lat, place.lng], foundZoom));
  }

  return (
    <MapSearchSheet
      open={open}
      enabled={config?.enabled ?? false}
      disabled={!config || isListView}
      categories={config?.categories ?? []}
      maxCategories={config?.maxCategories ?? 0}
      getNear={getNear}
      origin={origin}
      onPick={pick}
      onResults={show}
      onOpen={() => {
        setOrigin(position.fix ?? getNear());
        setOpen(true);
      }}
      onClose={() => setOpen(false)}
    />
  );
}

/** A chip for each thing searched for, and the offer to search again where the map is now. */
export function ResultBar({ results }: { results: SearchResults }) {
  const { movedByUser, vicinity } = useMapPage();
  if (!results.set) return null;
  return (
    <div className="map-results">
      <div className="map-chips">
        {chipsOf(results.set).map(({ id, name, icon }) => (
          <button
            key={id}
            type="button"
            className="map-chip map-plate"
            aria-label={`Zrušit hledání ${name}`}
            onClick={() => results.removeChip(id)}
          >
            <span>{icon}</span>
            <span className="map-chip-name">{name}</span>
            <X size={16} />
          </button>
        ))}
      </div>
      {movedByUser && !vicinity && (
        <button
          type="button"
          className="map-chip map-plate map-area-search"
          disabled={results.searching}
          onClick={results.searchThisArea}
        >
          <RotateCw size={16} />
          {results.searching ? "Hledám…" : "Hledat v této oblasti"}
        </button>
      )}
    </div>
  );
}
