import { defaultMapSymbol } from "../../catalogue/mapSymbols";
import { resolvePlaceSymbol } from "../../catalogue/placeSymbols";
import { isSameCoordinates } from "../../catalogue/samePlace";
import type { ResolvedMapPlace } from "../../state/dictationPreview";
import { newClientId } from "../../state/ids";
import type { MapPlace, MapSymbol } from "../../state/types";
import { apiErrorText } from "../../sync/apiErrors";
import type { ParsedMapPlace } from "../../sync/calls/dictation";
import { type SearchArea, suggestMapyPlaces } from "../../sync/calls/mapy";
import { DeadlineError, withDeadline } from "../../utils/deadline";
import { readLastMapPosition } from "../lastPosition";

const searchRadiusMeters = 80_000;
const searchDeadlineMs = 12_000;

async function geocodeParsedPlace(
  place: ParsedMapPlace,
  near: SearchArea | null,
  symbols: readonly MapSymbol[],
): Promise<ResolvedMapPlace | null> {
  const query = place.query.trim() || place.name.trim();
  if (!query) return null;
  const search = suggestMapyPlaces(query, near);
  const [found] = await withDeadline(search, searchDeadlineMs, "SuggestMapyPlaces");
  if (!found) return null;
  const symbol = [place.symbol, resolvePlaceSymbol(found)].find((candidate) =>
    symbols.some(({ code }) => code === candidate),
  );
  return {
    key: newClientId("mp"),
    name: place.name.trim() || found.name || query,
    query,
    symbol: symbol ?? defaultMapSymbol,
    lat: found.lat,
    lng: found.lng,
    address: found.address || found.label,
    label: found.label,
  };
}

/** Finds the places that the AI has read on the map, leaving out the saved ones. Never rejects. */
export async function resolveMapPlaces(
  parsed: readonly ParsedMapPlace[],
  { symbols, existing }: { symbols: readonly MapSymbol[]; existing: readonly MapPlace[] },
): Promise<{ places: ResolvedMapPlace[] } | { failure: string }> {
  if (!parsed.length) return { failure: "Z podkladu se nepodařilo rozpoznat žádné místo." };
  const position = readLastMapPosition();
  const near = position && { ...position, radiusMeters: searchRadiusMeters };

  const answers: (ResolvedMapPlace | null)[] = [];
  let lastError: unknown;
  for (const place of parsed) {
    try {
      answers.push(await geocodeParsedPlace(place, near, symbols));
    } catch (error) {
      console.warn("[resolveMapPlaces] geokód místa selhal", place.query || place.name, error);
      lastError = error;
      // A silent server would make each of the rest wait as long.
      if (error instanceof DeadlineError) break;
    }
  }
  if (!answers.length) return { failure: apiErrorText(lastError, navigator.onLine) };

  const found = answers.filter((place) => place !== null);
  if (!found.length) {
    return { failure: "Místa se nepodařilo najít na mapě. Zkus přesnější název nebo adresu." };
  }
  const places = found.filter((place) => !existing.some((old) => isSameCoordinates(old, place)));
  return places.length ? { places } : { failure: "Tahle místa už na mapě máš." };
}
