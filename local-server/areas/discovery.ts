/*
 * Answers two operations about places. One narrows the sample places of an area to the categories
 * in `sights` and then cuts them to the limit, so the limit counts matches only. The other turns
 * each given place into a title and description.
 */
import { z } from "zod";
import { type Area, operation } from "../operation.ts";
import { samplePlacesIn, searchArea } from "./mapy.ts";

const sights = ["pamatka", "rozhledna", "kino", "koupaliste", "restaurace", "kavarna"];

/**
 * Each field may be absent, so a nameless place passes validation and comes back with `add:
 * false`.
 */
const foundPlace = z.object({ name: z.string(), label: z.string(), address: z.string() }).partial();

/** The operations of the explorer. */
export const discovery: Area = {
  name: "mapy",
  operations: {
    DiscoverMapyPlaces: operation(
      { model: searchArea.extend({ limit: z.int().positive().default(3) }) },
      ({ model }) => ({
        items: samplePlacesIn(model)
          .filter(({ categoryId = "" }) => sights.includes(categoryId))
          .slice(0, model.limit),
      }),
    ),

    // Without a model to judge them, every named place is worth keeping.
    EvaluateDiscoveredPlace: operation(
      { model: z.object({ places: z.array(foundPlace) }) },
      ({ model }) => ({
        items: model.places.map(({ name, label, address }) => ({
          add: Boolean(name),
          title: name,
          description: [label, address].filter(Boolean).join(", "),
        })),
      }),
    ),
  },
};
