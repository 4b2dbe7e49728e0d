import { resolvePlaceSymbol } from "../../catalogue/placeSymbols";
import { placeDisplayName } from "../../map/foundPlaces";
import type { HoursDay } from "../../state/types";
import { enrichPlaceHours } from "../../sync/calls/googlePlaces";
import { type MapyPlace, searchMapyCategories } from "../../sync/calls/mapy";
import { withDeadline } from "../../utils/deadline";
import { distanceMeters, formatCoordinates, type Point } from "../../utils/geo";

export interface NearbyShop extends MapyPlace {
  key: string;
  meters: number;
  hours: string;
  hoursDays: HoursDay[];
  open: boolean;
}

const categories = ["potraviny", "nakupni-centrum", "drogerie", "pekarna", "reznictvi", "lekarna"];

const palette = [
  "#0E9B8F",
  "#1FAFE0",
  "#0050AA",
  "#E10915",
  "#F5A524",
  "#9B6BD6",
  "#EF4C6B",
  "#003E7E",
];

/** The named shops around the point, nearest first, with their hours if those can be had. */
export async function findNearbyShops(origin: Point, signal: AbortSignal): Promise<NearbyShop[]> {
  const search = searchMapyCategories(categories, { ...origin, radiusMeters: 1500 });
  const shops = (await withDeadline(search, 20_000, "SearchMapyCategories"))
    .map((place) => {
      const name = placeDisplayName(place);
      const key = `${formatCoordinates(place)}|${name.toLowerCase()}`;
      return { ...place, name, key, meters: distanceMeters(origin, place) };
    })
    .filter(({ name }) => name !== placeDisplayName({}))
    .sort((a, b) => a.meters - b.meters)
    .filter((shop, index, all) => all.findIndex(({ key }) => key === shop.key) === index);
  if (!shops.length || signal.aborted) return [];

  const found = await enrichPlaceHours(shops).catch(() => null);
  return shops.map((shop, index) => {
    const { hours = "", hoursDays = [], openNow } = found?.[index] ?? {};
    return { ...shop, hours, hoursDays, open: openNow ?? true };
  });
}

/** The fields of the saved shop; its place in the list gives it its color. */
export function storeOfNearby(shop: NearbyShop, index: number) {
  const { name, address, lat, lng, hours, hoursDays, open } = shop;
  const color = palette[index % palette.length];
  return {
    name,
    color,
    addr: address,
    lat,
    lng,
    hours,
    hoursDays,
    open,
    category: resolvePlaceSymbol(shop),
  };
}
