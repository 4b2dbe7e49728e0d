/*
 * Searches for places around a point, leaves out those the list already has nearby, has the rest
 * judged and adds the accepted ones to the list. The run may be stopped during either request, so
 * the abort signal is checked after both. A failed search is passed on to the caller.
 */
import { listOperations } from "../lists/listOperations";
import { currentState } from "../state/appState";
import {
  explorerDuplicateMeters,
  explorerPlacesPerStop,
  explorerSearchRadiusMeters,
  explorerSource,
} from "../state/explorer";
import { showToast } from "../state/toast";
import type { ListItem } from "../state/types";
import { discoverMapyPlaces, evaluateDiscoveredPlaces, type MapyPlace } from "../sync/calls/mapy";
import { distanceMeters, isPoint, type Point } from "../utils/geo";

const explorerPlaceTitle = ({ name, label }: MapyPlace) => name || label || "Zajímavé místo";

const isNearExistingItem = (items: readonly ListItem[], place: Point) =>
  items.some((item) => isPoint(item) && distanceMeters(item, place) < explorerDuplicateMeters);

/** Adds the interesting places around the point that the list doesn't have yet. */
export async function discoverAround(point: Point, listId: string, signal: AbortSignal) {
  const area = { ...point, radiusMeters: explorerSearchRadiusMeters };
  const found = await discoverMapyPlaces(area, explorerPlacesPerStop);
  // Looked up after the search, because the list may have changed or been deleted during the wait.
  const list = currentState().lists.find(({ id }) => id === listId);
  if (!list || signal.aborted) return;
  const places = found.filter((place) => !isNearExistingItem(list.items, place));
  if (!places.length) return;

  // Without a verdict every place is added under its own name.
  const verdicts = await evaluateDiscoveredPlaces(places).catch(() => null);
  if (signal.aborted) return;
  const added: MapyPlace[] = [];
  for (const [index, place] of places.entries()) {
    // Verdicts belong to places by position, so the order must not change between request and
    // loop. A missing verdict counts as acceptance.
    const verdict = verdicts?.[index];
    if (verdict?.add === false) continue;
    const item = {
      name: verdict?.title || explorerPlaceTitle(place),
      ...(verdict?.description && { notes: verdict.description }),
      ...(place.categoryId && { category: place.categoryId }),
      createdAt: new Date().toISOString(),
      addr: place.address,
      lat: place.lat,
      lng: place.lng,
      source: explorerSource,
    };
    // Only places that the list took are counted, so a refused one is not announced.
    if (listOperations.addItem(listId, item, { autoCategory: false }).ok) added.push(place);
  }

  const [first] = added;
  if (!first) return;
  const news = added.length === 1 ? explorerPlaceTitle(first) : `${added.length} nová místa`;
  showToast(`Objevitel: ${news}`);
}
