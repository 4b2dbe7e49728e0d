/*
 * Serves the places on the caller's own map and on maps shared with them. Deleting takes two
 * steps: a date first marks a place as trashed, and a later operation removes the row. Update,
 * delete and restore take their rights from the share record of the place's owner, while permanent
 * removal checks the ownership of the place itself.
 */
import { owned, ownerNameFor, sees, trashed, visible } from "../access.ts";
import { changesOf, flag, id } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { mapShareOf, mapShares, type Place, placeModel, places } from "../records/places.ts";
import { found } from "../refusal.ts";

export function placeDto({ db, caller }: Context, place: Place) {
  return { ...place, ownerName: ownerNameFor(db, place, caller.userId) };
}

/** Members of a shared map may change its places, also delete and restore them. */
function placeFor(context: Context, placeId: number): Place {
  const place = found(places(context.db).get(placeId));
  // A place carries no access list, so the check runs on its owner's map share and must come
  // before the write.
  visible(context, mapShareOf(context.db, place.ownerUserId));
  return place;
}

function trashOf({ db, caller }: Context): Place[] {
  return places(db)
    .where("ownerUserId", caller.userId)
    .filter((place) => place.deletedDate);
}

function livePlaces(context: Context): Place[] {
  const shares = mapShares(context.db).all();
  const owners = shares.filter((share) => sees(context, share)).map((share) => share.ownerUserId);
  // The Set keeps the caller's places from being listed twice when their own share is among those
  // seen. Naming the caller first lists their places even when no share is stored.
  return [...new Set([context.caller.userId, ...owners])]
    .flatMap((userId) => places(context.db).where("ownerUserId", userId))
    .filter((place) => !place.deletedDate);
}

const changes = changesOf(placeModel, { clearRating: { rating: null } });

export const mapPlaces: Area = {
  name: "map-places",
  operations: {
    GetMapPlaces: operation({ onlyDeleted: flag }, ({ onlyDeleted }, context) => ({
      items: (onlyDeleted ? trashOf : livePlaces)(context).map((place) => placeDto(context, place)),
    })),

    CreateMapPlace: operation({ model: placeModel }, ({ model }, context) => {
      // The owner and the empty date follow the spread, so they win over anything in the model.
      const place = { ...model, ownerUserId: context.caller.userId, deletedDate: null };
      return { mapPlace: placeDto(context, places(context.db).add(place)) };
    }),

    UpdateMapPlace: operation({ id, model: changes }, (body, context) => {
      places(context.db).update(placeFor(context, body.id).id, body.model);
    }),

    DeleteMapPlace: operation({ id }, (body, context) => {
      // Deleting a trashed place again keeps its first date, since ?? makes a new one only when
      // none is set.
      const deletedDate = placeFor(context, body.id).deletedDate ?? new Date().toISOString();
      places(context.db).update(body.id, { deletedDate });
    }),

    RestoreMapPlace: operation({ id }, (body, context) => {
      places(context.db).update(placeFor(context, body.id).id, { deletedDate: null });
    }),

    PermanentlyDeleteMapPlace: operation({ id }, (body, context) => {
      places(context.db).remove(trashed(owned(context, places(context.db).get(body.id))).id);
    }),

    EmptyMapPlaceTrash: operation({}, (_, context) => {
      for (const place of trashOf(context)) places(context.db).remove(place.id);
    }),
  },
};
