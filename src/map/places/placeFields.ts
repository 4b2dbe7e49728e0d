import { defaultMapSymbol, mapSymbolEmoji, mapSymbolLabel } from "../../catalogue/mapSymbols";
import { changedEdits } from "../../shell/useEdits";
import { showToast } from "../../state/toast";
import type { MapPlace, MapSymbol } from "../../state/types";
import { type Point, pointFromQuery } from "../../utils/geo";
import { urlQuery } from "../../utils/urlQuery";
import { mapPlaceOperations } from "../useMapPlaces";

export interface PlaceFields {
  name: string;
  addr: string;
  symbol: string | null;
  rating: number | null;
}

export function fieldsOfPlace(place: Partial<MapPlace> | null | undefined): PlaceFields {
  const rating = place?.rating ?? 0;
  return {
    name: place?.name ?? "",
    addr: place?.addr ?? "",
    symbol: place?.symbol || null,
    rating: rating >= 1 && rating <= 5 ? rating : null,
  };
}

export const unsavedPlaceText = "Místo má rozdělané údaje. Uložit je před zavřením?";

/** The new place that the sheet's URL describes. */
export function placeFromUrl(url: string): Partial<MapPlace> {
  const { name, addr, symbol, lat, lng } = urlQuery(url);
  return { name, addr, symbol, ...pointFromQuery({ lat, lng }) };
}

/** What the button that opens a symbol picker shows. */
export function symbolChoice(code: string | null, symbols: readonly MapSymbol[]) {
  const label = code ? mapSymbolLabel(code, symbols) : "Vybrat kategorii";
  return { emoji: mapSymbolEmoji(code, symbols), label };
}

function trimmedFields({ name, addr, symbol, rating }: PlaceFields): PlaceFields {
  return { name: name.trim(), addr: addr.trim(), symbol, rating };
}

/** Writes only what differs from the stored place. */
export function savePlaceChanges(place: MapPlace, fields: PlaceFields, movedTo?: Point): void {
  const isMoved = movedTo && (movedTo.lat !== place.lat || movedTo.lng !== place.lng);
  mapPlaceOperations.updateMapPlace(place.id, {
    ...changedEdits(fieldsOfPlace(place), trimmedFields(fields)),
    ...(isMoved && movedTo),
  });
}

export function saveNewPlace(
  fields: PlaceFields,
  at: Point,
  symbols: readonly MapSymbol[],
): MapPlace {
  const symbol = fields.symbol ?? defaultMapSymbol;
  const place = { ...trimmedFields(fields), symbol, lat: at.lat, lng: at.lng };
  const id = mapPlaceOperations.addMapPlace(place);
  showToast(`Místo uloženo jako „${mapSymbolLabel(symbol, symbols)}" ✓`);
  return { ...place, id };
}
