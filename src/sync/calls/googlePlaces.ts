import { normalizeHoursDays } from "../../state/hoursDays";
import type { HoursDay } from "../../state/types";
import { withDeadline } from "../../utils/deadline";
import { isPoint, type MaybePoint, type Point } from "../../utils/geo";
import { isRecord } from "../../utils/isRecord";
import { cleanText, recordsOf } from "../../utils/replyFields";
import { api } from "../api";

/* What the server knows about real places. Replies are checked here, once. */

export interface BriefPlace extends MaybePoint {
  name?: string | null;
  address?: string | null;
}

/** Texts are trimmed, and empty when the server gives none. Pages and photos have a `url`. */
export interface PlaceBrief {
  name: string;
  kind: string;
  summary: string;
  whatToExpect: string;
  analysis: string;
  tips: string[];
  payment: string;
  access: string;
  pages: { url: string; title: string; extract: string; takeaway: string }[];
  photos: { url: string; caption: string; sourceUrl: string }[];
  hours: string;
  hoursDays: HoursDay[];
  hoursNote: string;
  phone: string;
  website: string;
  cachedAt: string;
}

export interface BriefReply {
  brief: PlaceBrief | null;
  /** The server is still preparing an analysis. */
  pending: boolean;
  refreshAvailableAt: string;
}

interface BriefFlags {
  /** A new analysis, even when one is stored. */
  force?: boolean;
  hoursOnly?: boolean;
  /** The renewal that the server grants once `refreshAvailableAt` has passed. */
  weeklyRefresh?: boolean;
  /** Never starts an analysis. */
  cacheOnly?: boolean;
}

interface FoundHours {
  hours: string;
  hoursDays: HoursDay[];
  openNow: boolean | null;
}

export interface StoreDetails extends FoundHours {
  phone: string;
  website: string;
  address: string;
  position: Point | null;
}

type Fields = Record<string, unknown>;

const fieldsOf = (value: unknown): Fields => (isRecord(value) ? value : {});
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

function textsOf<Key extends string>(fields: Fields, ...keys: Key[]) {
  return Object.fromEntries(keys.map((key) => [key, cleanText(fields[key])])) as Record<
    Key,
    string
  >;
}

export function placeBriefOf(brief: unknown): PlaceBrief | null {
  if (!isRecord(brief)) return null;
  return {
    ...textsOf(brief, "name", "kind", "summary", "whatToExpect", "analysis", "payment", "access"),
    ...textsOf(brief, "hours", "hoursNote", "phone", "website", "cachedAt"),
    hoursDays: normalizeHoursDays(brief.hoursDays),
    tips: listOf(brief.tips).map(cleanText).filter(Boolean),
    pages: recordsOf(brief.pages)
      .map((page) => textsOf(page, "url", "title", "extract", "takeaway"))
      .filter(({ url }) => url),
    photos: recordsOf(brief.photos)
      .map((photo) => textsOf(photo, "url", "caption", "sourceUrl"))
      .filter(({ url }) => url),
  };
}

const briefReplyOf = ({ brief, pending, refreshAvailableAt }: Fields): BriefReply => ({
  brief: placeBriefOf(brief),
  pending: pending === true,
  refreshAvailableAt: cleanText(refreshAvailableAt),
});

const foundHoursOf = ({ hours, hoursDays, openNow }: Fields): FoundHours => ({
  hours: cleanText(hours),
  hoursDays: normalizeHoursDays(hoursDays),
  openNow: typeof openNow === "boolean" ? openNow : null,
});

const placeFields = (place: BriefPlace) => ({
  name: place.name ?? "",
  address: place.address ?? "",
  ...(isPoint(place) && { lat: place.lat, lng: place.lng }),
});

const ask = async (operation: string, model: object) =>
  fieldsOf(await api.post(`/api/google-places/${operation}`, { model }));

/** Fails after 70 s for an analysis, after 20 s for the cache or the hours. */
export async function getPlaceBrief(
  place: BriefPlace,
  { force = false, hoursOnly = false, weeklyRefresh = false, cacheOnly = false }: BriefFlags = {},
): Promise<BriefReply> {
  const reply = await withDeadline(
    ask("GetPlaceBrief", { ...placeFields(place), force, hoursOnly, weeklyRefresh, cacheOnly }),
    hoursOnly || cacheOnly ? 20_000 : 70_000,
    hoursOnly ? "Otevírací doba trvala příliš dlouho." : "Rozbor trval příliš dlouho.",
  );
  return briefReplyOf(reply);
}

/** The stored briefs of the first 200 places, in their order. */
export async function getPlaceBriefs(places: readonly BriefPlace[]) {
  const { items } = await ask("GetPlaceBriefs", { places: places.slice(0, 200).map(placeFields) });
  return listOf(items).map(fieldsOf).map(briefReplyOf);
}

export async function findStoreDetails(place: BriefPlace): Promise<StoreDetails | null> {
  const call = ask("FindStoreDetails", placeFields(place));
  const { details } = await withDeadline(call, 15_000, "FindStoreDetails");
  if (!isRecord(details)) return null;
  const { lat, lng } = details;
  return {
    ...foundHoursOf(details),
    ...textsOf(details, "phone", "website", "address"),
    position: typeof lat === "number" && typeof lng === "number" ? { lat, lng } : null,
  };
}

/** Null unless there is one answer for each place: only the order tells whose hours they are. */
export async function enrichPlaceHours(places: readonly (Point & { name: string })[]) {
  const model = { places: places.map(({ name, lat, lng }) => ({ name, lat, lng })) };
  const reply = await withDeadline(ask("EnrichPlaceHours", model), 12_000, "EnrichPlaceHours");
  const items = listOf(reply.items);
  return items.length === places.length ? items.map(fieldsOf).map(foundHoursOf) : null;
}
