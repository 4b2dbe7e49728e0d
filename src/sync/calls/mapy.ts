import { isPoint, type Point } from "../../utils/geo";
import { isRecord } from "../../utils/isRecord";
import { cleanText, numberOf, recordsOf } from "../../utils/replyFields";
import { api } from "../api";

/* The map service, through our server's proxy. Replies are checked here, once. */

export interface MapyCategory {
  id: string;
  name: string;
  icon: string;
  group: string;
}

export interface MapyConfig {
  /** Whether the server has an account with the service: its search and its tiles. */
  enabled: boolean;
  tileUrl: string | null;
  /** HTML from outside. */
  attribution: string;
  defaultLat: number;
  defaultLng: number;
  defaultZoom: number;
  categories: MapyCategory[];
  /** How many categories one search may combine; 0 leaves it to the app. */
  maxCategories: number;
  aroundMinZoom: number;
}

/** Texts are trimmed, and empty when the service gives none. */
export interface MapyPlace extends Point {
  name: string;
  /** The kind of place. */
  label: string;
  address: string;
  /** "regional.street", "regional.municipality"…, or that of a point of interest. */
  type: string;
  categoryId?: string;
}

export interface SearchArea extends Point {
  radiusMeters?: number;
}

type Fields = Record<string, unknown>;

function configOf(config: Fields): MapyConfig {
  return {
    enabled: Boolean(config.enabled),
    tileUrl: cleanText(config.tileUrl) || null,
    attribution: cleanText(config.attribution),
    defaultLat: numberOf(config.defaultLat, 50.0755),
    defaultLng: numberOf(config.defaultLng, 14.4378),
    defaultZoom: numberOf(config.defaultZoom, 13),
    categories: recordsOf(config.categories).map(({ id, name, icon, group }) => ({
      id: String(id),
      name: cleanText(name),
      icon: cleanText(icon),
      group: cleanText(group),
    })),
    maxCategories: numberOf(config.maxCategories, 0),
    aroundMinZoom: numberOf(config.aroundMinZoom, 15),
  };
}

export const defaultMapyConfig = configOf({});

/** Missing coordinates are NaN. */
export function mapyPlaceOf(place: Fields): MapyPlace {
  return {
    name: cleanText(place.name),
    label: cleanText(place.label),
    address: cleanText(place.address) || cleanText(place.location),
    lat: numberOf(place.lat),
    lng: numberOf(place.lng ?? place.lon),
    type: cleanText(place.type),
    categoryId: place.categoryId == null ? undefined : String(place.categoryId),
  };
}

const optionalPlace = (value: unknown) => (isRecord(value) ? mapyPlaceOf(value) : null);

async function ask(operation: string, model?: object): Promise<Fields> {
  const reply = await api.post(`/api/mapy/${operation}`, model ? { model } : {});
  return isRecord(reply) ? reply : {};
}

/** Only places with coordinates. */
async function searchMapy(operation: string, model: object): Promise<MapyPlace[]> {
  const { items } = await ask(operation, model);
  return recordsOf(items).map(mapyPlaceOf).filter(isPoint);
}

const areaFields = ({ lat, lng, radiusMeters }: SearchArea) => ({ lat, lng, radiusMeters });

export async function getMapyConfig(): Promise<MapyConfig> {
  const { config } = await ask("GetMapyConfig");
  return isRecord(config) ? configOf(config) : defaultMapyConfig;
}

/** The area orders the matches; far ones are found too. */
export const suggestMapyPlaces = (query: string, near?: SearchArea | null) =>
  searchMapy("SuggestMapyPlaces", { query, ...(near && areaFields(near)) });

export const searchMapyCategories = (categoryIds: readonly string[], area: SearchArea) =>
  searchMapy("SearchMapyCategories", { categoryIds, ...areaFields(area) });

export const searchMapyAround = (area: SearchArea) =>
  searchMapy("SearchMapyAround", areaFields(area));

/** The address of a point. */
export async function reverseMapyPlace({ lat, lng }: Point): Promise<MapyPlace | null> {
  return optionalPlace((await ask("ReverseMapyPlace", { lat, lng })).place);
}

export interface NearestPlace {
  place: MapyPlace | null;
  address: MapyPlace | null;
}

export async function findNearestMapyPlace(area: SearchArea): Promise<NearestPlace> {
  const { place, address } = await ask("FindNearestMapyPlace", areaFields(area));
  return { place: optionalPlace(place), address: optionalPlace(address) };
}

interface DiscoveredPlace extends MapyPlace {
  /** The server's own record, which it expects back unchanged for the evaluation. */
  dto: Fields;
}

/** Only places with coordinates. */
export async function discoverMapyPlaces(
  area: SearchArea,
  limit: number,
): Promise<DiscoveredPlace[]> {
  const { items } = await ask("DiscoverMapyPlaces", { ...areaFields(area), limit });
  return recordsOf(items)
    .map((dto) => ({ ...mapyPlaceOf(dto), dto }))
    .filter(isPoint);
}

/** The server's verdict on each place, in the order sent. */
export async function evaluateDiscoveredPlaces(places: readonly DiscoveredPlace[]) {
  const { items } = await ask("EvaluateDiscoveredPlace", { places: places.map(({ dto }) => dto) });
  return places.map((_, index) => {
    const verdict: Fields = (Array.isArray(items) && items[index]) || {};
    const { add, title, description } = verdict;
    return { add: add !== false, title: cleanText(title), description: cleanText(description) };
  });
}

/** Refused with 429 once the allowance of tiles is used up. */
export const reportMapyTiles = (count: number) => ask("ReportMapyTiles", { count });
