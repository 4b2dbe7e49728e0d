import type { ServerId } from "../../state/types";
import { isRecord } from "../../utils/isRecord";
import { cleanText, numberOf, recordsOf } from "../../utils/replyFields";
import { api } from "../api";

/* The community's catalogue. Its content comes from strangers, and is checked here, once. */

export type CommunityVote = 1 | -1;
export type CommunitySort = "newest" | "topRated" | "mostViewed";

export interface CommunityRating {
  likeCount: number;
  dislikeCount: number;
  myVote: CommunityVote | null;
}

/** Texts are trimmed and may be empty; missing coordinates are NaN. */
export interface CommunityPlace extends CommunityRating {
  id: number;
  name: string;
  address: string;
  note: string;
  lat: number;
  lng: number;
  sortOrder: number;
  /** URLs, or records that hold one; only data: images and https. */
  photos: unknown[];
  symbol: string;
  /** This and the following: only on the catalogue's map. */
  communityListId: number;
  listTitle: string;
  listEmoji: string;
  isWithdrawn: boolean;
}

export interface CommunityList extends CommunityRating {
  id: number;
  title: string;
  emoji: string;
  /** Markdown. */
  description: string;
  authorUserName: string;
  publishedDate: string;
  placeCount: number;
  viewCount: number;
  isFavorite: boolean;
  isWithdrawn: boolean;
  isMine: boolean;
  /** The server id of the list that it was published from; 0 for other users' lists. */
  shoppingListId: number;
  /** Empty in the catalogue. */
  places: CommunityPlace[];
}

export interface CommunityArea {
  lat: number;
  lng: number;
  radiusKm: number;
}

export interface CommunityPublishState {
  isPublished: boolean;
  /** The list has changed since it was published. */
  isOutdated: boolean;
  hasAcceptedRules: boolean;
  hasUserName: boolean;
}

export interface ModerationResult {
  isApproved: boolean;
  reasons: { code: string; text: string; place: string }[];
}

export interface PhotoUpload {
  itemId: number;
  photos: { id: string; name: string; desc: string; dataUrl: string }[];
}

type Fields = Record<string, unknown>;

const countOf = (value: unknown) => Math.max(0, Math.round(numberOf(value, 0)));

function isSafePhoto(photo: unknown): boolean {
  const urls = isRecord(photo) ? [photo.dataUrl, photo.url, photo.src] : [photo];
  return /^(data:image\/|https:\/\/)/i.test(urls.map(cleanText).find(Boolean) ?? "");
}

const ratingOf = ({ likeCount, dislikeCount, myVote }: Fields): CommunityRating => ({
  likeCount: countOf(likeCount),
  dislikeCount: countOf(dislikeCount),
  myVote: myVote === 1 || myVote === -1 ? myVote : null,
});

const placeOf = (place: Fields): CommunityPlace => ({
  ...ratingOf(place),
  id: countOf(place.id),
  name: cleanText(place.name),
  address: cleanText(place.address),
  note: cleanText(place.note),
  lat: numberOf(place.lat),
  lng: numberOf(place.lng),
  sortOrder: numberOf(place.sortOrder, 0),
  photos: Array.isArray(place.photos) ? place.photos.filter(isSafePhoto) : [],
  symbol: cleanText(place.symbol),
  communityListId: countOf(place.communityListId),
  listTitle: cleanText(place.listTitle),
  listEmoji: cleanText(place.listEmoji),
  isWithdrawn: Boolean(place.isWithdrawn),
});

export const communityListOf = (list: Fields): CommunityList => ({
  ...ratingOf(list),
  id: countOf(list.id),
  title: cleanText(list.title),
  emoji: cleanText(list.emoji),
  description: cleanText(list.description),
  authorUserName: cleanText(list.authorUserName),
  publishedDate: cleanText(list.publishedDate) || cleanText(list.PublishedDate),
  placeCount: countOf(list.placeCount),
  viewCount: countOf(list.viewCount),
  isFavorite: Boolean(list.isFavorite),
  isWithdrawn: Boolean(list.isWithdrawn),
  isMine: Boolean(list.isMine),
  shoppingListId: list.isMine ? countOf(list.shoppingListId) : 0,
  places: recordsOf(list.places).map(placeOf),
});

function publishStateOf(state: unknown): CommunityPublishState | null {
  if (!isRecord(state)) return null;
  return {
    isPublished: state.isPublished === true,
    isOutdated: state.isOutdated === true,
    hasAcceptedRules: state.hasAcceptedRules === true,
    hasUserName: state.hasUserName === true,
  };
}

function moderationOf(moderation: unknown): ModerationResult | null {
  if (!isRecord(moderation)) return null;
  return {
    isApproved: moderation.isApproved === true,
    reasons: recordsOf(moderation.reasons).map(({ code, detail, message, place }) => ({
      code: cleanText(code),
      text: cleanText(detail) || cleanText(message),
      place: cleanText(place),
    })),
  };
}

async function ask(operation: string, body: object): Promise<Fields> {
  const reply = await api.post(`/api/community/${operation}`, body);
  return isRecord(reply) ? reply : {};
}

interface CatalogueQuery extends Partial<CommunityArea> {
  skip: number;
  take: number;
  search: string;
  sort: CommunitySort;
}

export async function getCommunityLists({ lat, lng, radiusKm, ...query }: CatalogueQuery) {
  const area = [lat, lng, radiusKm].every(Number.isFinite) && { lat, lng, radiusKm };
  const reply = await ask("GetCommunityLists", { ...query, ...area });
  return {
    lists: recordsOf(reply.lists).map(communityListOf),
    hasMore: reply.hasMore === true,
    placesInArea: countOf(reply.placesInArea),
  };
}

export async function getCommunityListById(id: number): Promise<CommunityList | null> {
  const { list } = await ask("GetCommunityListById", { id });
  return isRecord(list) ? communityListOf(list) : null;
}

export async function getCommunityMapPlaces(): Promise<CommunityPlace[]> {
  return recordsOf((await ask("GetCommunityMapPlaces", {})).places).map(placeOf);
}

/** Lays a reply over the list as it is shown by then; what the reply leaves out stays. */
export type CommunityListUpdate = (shown: CommunityList) => CommunityList;

async function change(operation: string, body: object): Promise<CommunityListUpdate> {
  const { list } = await ask(operation, body);
  return (shown) =>
    isRecord(list)
      ? communityListOf({ ...shown, ...list, places: list.places ?? shown.places })
      : shown;
}

/** The same vote again takes it back. */
export const rateCommunityList = (communityListId: number, vote: CommunityVote) =>
  change("RateCommunityList", { communityListId, vote });

export const rateCommunityListPlace = (communityListPlaceId: number, vote: CommunityVote) =>
  change("RateCommunityListPlace", { communityListPlaceId, vote });

export const setCommunityListFavorite = (communityListId: number, isFavorite: boolean) =>
  change("SetCommunityListFavorite", { communityListId, isFavorite });

export const reportCommunityList = (communityListId: number, reasonCode: string) =>
  ask("ReportCommunityList", { communityListId, reasonCode, detail: "" });

export async function getCommunityPublishState(shoppingListId: ServerId) {
  return publishStateOf((await ask("GetCommunityPublishState", { shoppingListId })).state);
}

export interface PublishAttachments {
  placePhotos?: PhotoUpload[];
  /** The emoji of the user's own symbols, by their code. */
  customSymbols?: Record<string, string>;
}

/** Also accepts the community's rules. A refusal by moderation is a reply, not an error. */
export async function publishShoppingList(shoppingListId: ServerId, more: PublishAttachments) {
  const reply = await ask("PublishShoppingList", { shoppingListId, acceptRules: true, ...more });
  return { state: publishStateOf(reply.state), moderation: moderationOf(reply.moderation) };
}

export async function unpublishShoppingList(shoppingListId: ServerId) {
  return publishStateOf((await ask("UnpublishShoppingList", { shoppingListId })).state);
}
