/*
 * Answers map searches from a fixed set of sample places instead of a remote service. Text search
 * matches words, while the category, around and nearest searches share samplePlacesIn, which cuts
 * a circle and sorts it by distance. The zod models check coordinates and fill in the radius
 * before a handler runs.
 */
import { z } from "zod";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { distanceMeters, isPoint } from "../../src/utils/geo.ts";
import { text } from "../fields.ts";
import { type Area, operation } from "../operation.ts";
import {
  nearestFirst,
  type SamplePlace,
  sampleAddressAt,
  sampleCategories,
  samplePlaces,
} from "../sampleMap.ts";

const point = z.object({ lat: z.number().min(-90).max(90), lng: z.number().min(-180).max(180) });
/**
 * A request without a radius searches 1000 metres around the point.
 */
export const searchArea = point.extend({ radiusMeters: z.number().nonnegative().default(1000) });

/** The points of interest in the circle, nearest first. */
export function samplePlacesIn(area: z.output<typeof searchArea>): SamplePlace[] {
  // Places without a categoryId are left out, so they turn up in the text search only. The edge of
  // the circle counts as inside.
  return nearestFirst(samplePlaces, area).filter(
    (place) => place.categoryId && distanceMeters(area, place) <= area.radiusMeters,
  );
}

function placesMatching(query: string): SamplePlace[] {
  // Both sides are folded in the same way, and each word may match anywhere in the name, label or
  // address, in any order. An empty word, such as split gives after a trailing comma, is found in
  // every string and so narrows nothing.
  const words = foldSearchText(query).split(/[\s,]+/);
  return samplePlaces.filter(({ name, label, address, location }) => {
    const searched = foldSearchText(`${name} ${label} ${address ?? location}`);
    return words.every((word) => searched.includes(word));
  });
}

/**
 * Sent to the client in the config and enforced on the category search, so the two limits cannot
 * drift apart.
 */
const maxCategories = 6;

export const mapy: Area = {
  name: "mapy",
  operations: {
    GetMapyConfig: operation({}, (_, { origin }) => ({
      config: {
        enabled: true,
        // The same tiles as the fallback's; the query tells the two apart.
        tileUrl: `${origin}/tiles/{z}/{x}/{y}.png?metered`,
        // True of real tiles and of those that this server draws.
        attribution:
          '© <a href="https://www.openstreetmap.org/copyright">OpenStreetMap</a>, offline smyšlená mapa',
        defaultLat: 49.59,
        defaultLng: 17.26,
        defaultZoom: 14,
        categories: sampleCategories,
        maxCategories,
        aroundMinZoom: 15,
      },
    })),

    SuggestMapyPlaces: operation(
      { model: point.partial().extend({ query: text.trim().min(1) }) },
      ({ model }) => {
        const found = placesMatching(model.query);
        // Sorting comes before the cut, so with a point the 15 results are the nearest matches.
        // Without one they are the first 15 in sample order.
        return { items: (isPoint(model) ? nearestFirst(found, model) : found).slice(0, 15) };
      },
    ),

    SearchMapyCategories: operation(
      { model: searchArea.extend({ categoryIds: z.array(text).min(1).max(maxCategories) }) },
      ({ model }) => ({
        items: samplePlacesIn(model).filter(({ categoryId = "" }) =>
          model.categoryIds.includes(categoryId),
        ),
      }),
    ),

    SearchMapyAround: operation({ model: searchArea }, ({ model }) => ({
      items: samplePlacesIn(model),
    })),

    ReverseMapyPlace: operation({ model: point }, ({ model }) => ({
      place: sampleAddressAt(model),
    })),

    FindNearestMapyPlace: operation({ model: searchArea }, ({ model }) => {
      // An empty circle gives null rather than undefined, and isOnPlace is then null too, so the
      // plain address is returned.
      const [place = null] = samplePlacesIn(model);
      const address = sampleAddressAt(model);
      // Within 12 metres the place lends its own address: one at 10 metres does, one at 13 does
      // not.
      const isOnPlace = place && distanceMeters(model, place) <= 12;
      return { place, address: isOnPlace ? { ...address, address: place.address } : address };
    }),

    // These tiles have no allowance to count against.
    ReportMapyTiles: operation({ model: z.object({ count: z.int().nonnegative() }) }, () => {}),
  },
};
