import { z } from "zod";
import { type Shared, unshared } from "../access.ts";
import { type Database, ofAccount, type Stored, table } from "../database.ts";
import { flag, latitude, longitude, optionalText, rating, sortOrder, text } from "../fields.ts";

export const placeModel = z.object({
  symbol: optionalText,
  name: text,
  address: optionalText,
  lat: latitude,
  lng: longitude,
  isChecked: flag,
  sortOrder,
  rating,
});

type PlaceRow = z.output<typeof placeModel> & { ownerUserId: string; deletedDate: string | null };
export type Place = Stored<PlaceRow>;

export const places = table<PlaceRow>()("places", { ownerUserId: ofAccount });

/** A user's places are shared all together, as one map. */
export const mapShares = table<Shared>()("mapShares", {
  ownerUserId: ofAccount,
  shareToken: "unique",
});

export function mapShareOf(db: Database, ownerUserId: string): Shared {
  return mapShares(db).find("ownerUserId", ownerUserId) ?? unshared(ownerUserId);
}
