import { defaultMapSymbol } from "../catalogue/mapSymbols";
import { resolvePlaceSymbol } from "../catalogue/placeSymbols";
import { placesNotAt } from "../catalogue/samePlace";
import { appStore } from "../state/appState";
import type { ResolvedMapPlace } from "../state/dictationPreview";
import { newClientId } from "../state/ids";
import { networkAtom } from "../state/network";
import type { MapPlace, MapSymbol } from "../state/types";
import { apiErrorText, TimeoutError } from "../sync/apiErrors";
import type { ParsedMapPlace } from "../sync/calls/dictation";
import { suggestMapyPlaces } from "../sync/calls/mapy";
import { DeadlineError, withDeadline } from "../utils/deadline";
import { readLastMapPosition } from "./lastPosition";

const searchRadiusMeters = 80_000;
const searchDeadlineMs = 12_000;

/** Finds places read from speech or a document on the map, without those already saved. Never rejects. */
export async function resolveMapPlaces(
  parsed: readonly ParsedMapPlace[],
  { symbols, existing }: { symbols: readonly MapSymbol[]; existing: readonly MapPlace[] },
): Promise<{ places: ResolvedMapPlace[] } | { failure: string }> {
  if (!parsed.length) return { failure: "Z podkladu se nepodařilo rozpoznat žádné místo." };
  const found: ResolvedMapPlace[] = [];
  let wasAnswered = false;
  let lastError: unknown;
  for (const place of parsed) {
    try {
      const search = geocodeParsedPlace(place, symbols);
      const resolved = await withDeadline(search, searchDeadlineMs, "SuggestMapyPlaces");
      wasAnswered = true;
      if (resolved) found.push(resolved);
    } catch (error) {
      console.warn("[resolveMapPlaces] geokód místa selhal", place.query || place.name, error);
      lastError = error instanceof DeadlineError ? new TimeoutError(error.message) : error;
      // A silent server would keep the user waiting that long for each further place.
      if (error instanceof DeadlineError) break;
    }
  }

  if (!wasAnswered)
    return { failure: apiErrorText(lastError, appStore.get(networkAtom).connected) };
  if (!found.length) {
    return { failure: "Místa se nepodařilo najít na mapě. Zkus přesnější název nebo adresu." };
  }
  const places = placesNotAt(found, existing);
  return places.length ? { places } : { failure: "Tahle místa už na mapě máš." };
}

async function geocodeParsedPlace(
  place: ParsedMapPlace,
  symbols: readonly MapSymbol[],
): Promise<ResolvedMapPlace | null> {
  const query = place.query || place.name;
  const position = readLastMapPosition();
  const near = position ? { ...position, radiusMeters: searchRadiusMeters } : undefined;
  const [match] = await suggestMapyPlaces(query, near);
  if (!match) return null;
  const symbol = [place.symbol, resolvePlaceSymbol(match)].find((wanted) =>
    symbols.some(({ code }) => code === wanted),
  );
  return {
    key: newClientId("mp"),
    name: place.name || match.name || query,
    query,
    symbol: symbol ?? defaultMapSymbol,
    lat: match.lat,
    lng: match.lng,
    address: match.address || match.label,
    label: match.label,
  };
}
