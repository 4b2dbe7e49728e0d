import { type Database, ofAccount, type Stored, table } from "../database.ts";

export type Vote = 1 | -1;

interface PublicationRow {
  authorUserId: string;
  /** No reference: a withdrawn publication outlives its list. */
  shoppingListId: number | null;
  title: string;
  emoji: string;
  description: string;
  publishedDate: string;
  withdrawnDate: string | null;
  /** A hash of what was published, to tell whether the list has changed since. */
  fingerprint: string;
}

export type Publication = Stored<PublicationRow>;

export const publications = table<PublicationRow>()("publications", {
  authorUserId: ofAccount,
  shoppingListId: "unique",
});

const ofPublication = { references: "publications" };

interface PublicPlaceRow {
  publicationId: number;
  /** The item that it was made from, so that it keeps its id and votes when published again. */
  itemId: number | null;
  name: string;
  address: string;
  note: string;
  lat: number;
  lng: number;
  sortOrder: number;
  symbol: string;
}

export const publicPlaces = table<PublicPlaceRow>()("publicPlaces", {
  name: "index",
  publicationId: ofPublication,
});

interface PublicPhotoRow {
  placeId: number;
  name: string;
  desc: string;
  dataUrl: string;
}

/** Apart from their places, which the catalogue reads by the hundred. */
export const publicPhotos = table<PublicPhotoRow>()("publicPhotos", {
  placeId: { references: "publicPlaces" },
});

interface ReactionRow {
  publicationId: number;
  userId: string;
  vote: Vote | null;
  /** By the id of the place. */
  placeVotes: Record<number, Vote | null>;
  isFavorite: boolean;
}

/** One row for each user who has opened a publication or reacted to it. */
export const reactions = table<ReactionRow>()("reactions", {
  publicationId: ofPublication,
  userId: ofAccount,
});

export function withdrawPublication(db: Database, shoppingListId: number): void {
  const publication = publications(db).find("shoppingListId", shoppingListId);
  if (!publication || publication.withdrawnDate) return;
  publications(db).update(publication.id, { withdrawnDate: new Date().toISOString() });
}
