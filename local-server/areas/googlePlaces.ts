/*
 * Answers questions about places from sample data: briefs, opening hours and store details.
 * `analyses` records which places have a brief and how many polls it stays pending; the brief
 * itself is built from the matching sample on each reply. A request for a brief first counts down
 * a pending analysis or starts one where allowed, and then `storedBrief` reads the row again to
 * form the reply. Hours and store details skip the analyses and use the sample directly.
 */
import { z } from "zod";
import { openNowFromHours } from "../../src/briefs/hours.ts";
import { placeBriefKey } from "../../src/briefs/placeBrief.ts";
import { mapSymbolLabel } from "../../src/catalogue/mapSymbols.ts";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { distanceMeters, isPoint } from "../../src/utils/geo.ts";
import { table, upsert } from "../database.ts";
import { flag } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { publicPlaces } from "../records/publications.ts";
import { Refusal } from "../refusal.ts";
import { sampleBrief, sampleContacts, sampleHours } from "../sampleBriefs.ts";
import { type SamplePlace, samplePlaces } from "../sampleMap.ts";

const namedPlace = z.object({
  name: z.string(),
  lat: z.number().optional(),
  lng: z.number().optional(),
});
const locatedPlace = namedPlace.required();
type NamedPlace = z.output<typeof namedPlace>;

/** Which places have been analyzed. Briefs are public knowledge, so all users share them. */
const analyses = table<{ placeKey: string; cachedAt: string; pendingPolls: number }>()(
  "placeAnalyses",
  { placeKey: "unique" },
);

/** Its analysis stays pending for some polls, as a real one may. */
const slowPlace = "Stará vodárenská věž";
const refreshAfterMs = 7 * 24 * 3_600_000;

/** The sample place of that name nearby, or else the one right at the position. */
function findSample(asked: NamedPlace): SamplePlace | undefined {
  // Samples without a category can't be found. A question without a position isn't narrowed by
  // distance, so every categorized sample is a candidate.
  const within = (meters: number) =>
    samplePlaces.filter(
      (place) => place.categoryId && (!isPoint(asked) || distanceMeters(asked, place) <= meters),
    );
  // A name match may lie up to 300 metres away. Failing that, the place must be within 12 metres,
  // and the first such sample in list order is taken, not the closest.
  const named = within(300).find(({ name }) => foldSearchText(name) === foldSearchText(asked.name));
  return named ?? (isPoint(asked) ? within(12)[0] : undefined);
}

/** The community's sample places, which are invented too, count as known. */
function findDescribed(asked: NamedPlace, db: Context["db"]): SamplePlace | undefined {
  // The name narrows the rows, and the brief key then has to agree too, since places can share a
  // name.
  const published = publicPlaces(db)
    .where("name", asked.name)
    .find((place) => place.itemId === null && placeBriefKey(place) === placeBriefKey(asked));
  if (!published) return findSample(asked);
  // A symbol missing from the table leaves the category undefined.
  const categoryId = categoryOfSymbol[published.symbol];
  return { ...published, label: mapSymbolLabel(published.symbol), type: "poi", categoryId };
}

const categoryOfSymbol: Record<string, string | undefined> = {
  cafe: "kavarna",
  pub: "hospoda",
  bakery: "pekarna",
  restaurant: "restaurace",
};

const analysisOf = (place: NamedPlace, { db }: Context) =>
  analyses(db).find("placeKey", placeBriefKey(place) ?? "");

/**
 * Has three outcomes: no analysis or no known place gives no brief and nothing pending; polls left
 * give no brief but `pending: true`; otherwise the brief comes with the time from which a weekly
 * refresh is due.
 */
function storedBrief(place: NamedPlace, context: Context) {
  const analysis = analysisOf(place, context);
  const sample = analysis && findDescribed(place, context.db);
  if (!sample || analysis.pendingPolls > 0) {
    return { brief: null, pending: Boolean(sample), refreshAvailableAt: null };
  }
  const { cachedAt } = analysis;
  return {
    brief: { ...sampleBrief(sample, context.origin), cachedAt },
    pending: false,
    refreshAvailableAt: new Date(Date.parse(cachedAt) + refreshAfterMs).toISOString(),
  };
}

/**
 * Refuses an unknown place before writing anything. The upsert by key means that a repeated
 * analysis renews the date on the existing row.
 */
function analyze(place: NamedPlace, { db }: Pick<Context, "db">): void {
  const sample = findDescribed(place, db);
  if (!sample) throw new Refusal(404, "O tomhle místě rozbor nemáme.");
  upsert(analyses(db), "placeKey", {
    placeKey: placeBriefKey(place) ?? "",
    cachedAt: new Date().toISOString(),
    pendingPolls: sample.name === slowPlace ? 2 : 0,
  });
}

function hoursNow(sample: SamplePlace | undefined) {
  const hours = sample ? sampleHours(sample) : {};
  return { ...hours, openNow: openNowFromHours(hours) };
}

export const googlePlaces: Area = {
  name: "google-places",
  operations: {
    GetPlaceBrief: operation(
      {
        model: locatedPlace.extend({
          force: flag,
          hoursOnly: flag,
          weeklyRefresh: flag,
          cacheOnly: flag,
        }),
      },
      ({ model }, context) => {
        // Returns before any analysis is read, so asking for hours neither starts one nor uses up
        // a poll.
        if (model.hoursOnly) {
          const sample = findSample(model);
          return { brief: sample ? sampleHours(sample) : null, pending: false };
        }
        const analysis = analysisOf(model, context);
        const isDue = analysis && Date.now() >= Date.parse(analysis.cachedAt) + refreshAfterMs;
        // A pending analysis is only counted down, even with `force`. With 2 polls, the request
        // that starts the analysis replies pending, the next lowers it to 1 and is still pending,
        // and the third reaches 0 and gets the brief.
        if (analysis?.pendingPolls) {
          analyses(context.db).update(analysis.id, { pendingPolls: analysis.pendingPolls - 1 });
        } else if (
          !model.cacheOnly &&
          (!analysis || model.force || (model.weeklyRefresh && isDue))
        ) {
          analyze(model, context);
        }
        return storedBrief(model, context);
      },
    ),

    GetPlaceBriefs: operation(
      { model: z.object({ places: z.array(locatedPlace).max(200) }) },
      ({ model }, context) => ({
        items: model.places.map((place) => {
          // The batch counts pending analyses down but starts none, so a place not yet analyzed
          // comes back without a brief.
          const analysis = analysisOf(place, context);
          if (analysis?.pendingPolls) {
            analyses(context.db).update(analysis.id, { pendingPolls: analysis.pendingPolls - 1 });
          }
          return storedBrief(place, context);
        }),
      }),
    ),

    FindStoreDetails: operation({ model: namedPlace }, ({ model }) => {
      const sample = findSample(model);
      if (!sample) return { details: null };
      const { address, lat, lng } = sample;
      return { details: { ...hoursNow(sample), ...sampleContacts(sample), address, lat, lng } };
    }),

    EnrichPlaceHours: operation(
      { model: z.object({ places: z.array(locatedPlace) }) },
      ({ model }) => ({ items: model.places.map((place) => hoursNow(findSample(place))) }),
    ),
  },

  // The sample places on the household's map have been analyzed before.
  samples(db, { mapPlaces }) {
    for (const place of mapPlaces) {
      // `analyze` throws for a place it doesn't know, so household places without a matching
      // sample are skipped first.
      if (isPoint(place) && findSample(place)) analyze(place, { db });
    }
    // So have those of the newest publication, but its last one is still pending.
    const published = publicPlaces(db).where("publicationId", 1);
    for (const place of published) analyze(place, { db });
    const last = analyses(db).find("placeKey", placeBriefKey(published.at(-1)) ?? "");
    // Has to follow the loop, because `analyze` writes the poll count itself and would overwrite
    // this one.
    if (last) analyses(db).update(last.id, { pendingPolls: 2 });
  },
};
