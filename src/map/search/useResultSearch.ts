import type { Map as LeafletMap } from "leaflet";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { showToast } from "../../state/toast";
import type { MapyConfig, MapyPlace } from "../../sync/calls/mapy";
import { mapyBrand, searchFailedText } from "../foundPlaces";
import { currentSearchArea } from "../leaflet/camera";
import { aroundSet, categorySet, chipsOf, type MapResultSet, searchFor } from "./resultSets";

export interface Shown {
  set: MapResultSet | null;
  items: MapyPlace[];
}

interface ResultSearchOptions {
  map: LeafletMap | null;
  zoom: number | null;
  config: MapyConfig | null;
  /** Called whenever other results are shown, or none. */
  onShow?(): void;
}

/** The results that a map shows as pins, and the searches in its view. */
export function useResultSearch({ map, zoom, config, onShow }: ResultSearchOptions) {
  const [shown, setShown] = useState<Shown>({ set: null, items: [] });
  const [searching, setSearching] = useState(false);
  const { set, items } = shown;

  // An answer counts only while the results that it was asked for are still the shown ones.
  const request = useRef(0);
  useEffect(() => () => void request.current++, []);

  function showResults(next: MapResultSet | null, found: MapyPlace[] = []): void {
    request.current++;
    setSearching(false);
    setShown({ set: next, items: found });
    onShow?.();
  }

  async function searchInView(wanted: MapResultSet, emptyText: string): Promise<void> {
    if (!map || searching) return;
    const asked = ++request.current;
    setSearching(true);
    const found = await searchFor(wanted, currentSearchArea(map)).catch(() => null);
    if (asked !== request.current) return;
    setSearching(false);
    if (found) showResults(wanted, found);
    if (!found?.length) showToast(found ? emptyText : searchFailedText);
  }

  const mayAskAround = Boolean(config?.enabled && zoom !== null && zoom >= config.aroundMinZoom);
  const isTooFar = set?.kind === "around" && !mayAskAround;
  const switchAroundOff = useEffectEvent(() => {
    showResults(null);
    showToast("Vše kolem se vyplo — mapa je moc oddálená.");
  });
  useEffect(() => (isTooFar ? switchAroundOff() : undefined), [isTooFar]);

  return {
    set,
    items,
    searching,
    mayAskAround,
    showResults,

    searchThisArea: () => set && searchInView(set, "Tady nic není — zkus mapu oddálit."),

    toggleAround(): void {
      if (set?.kind === "around") showResults(null);
      else if (mayAskAround) searchInView(aroundSet, `${mapyBrand} tu nic neznají.`);
      else if (!searching) showToast("Nejdřív mapu přibliž — jinak by toho v ní bylo moc.");
    },

    removeChip(id: string): void {
      const left = set ? chipsOf(set).filter((chip) => chip.id !== id) : [];
      const kept = items.filter((item) => left.some((chip) => chip.id === item.categoryId));
      showResults(left.length ? categorySet(left) : null, kept);
    },
  };
}
