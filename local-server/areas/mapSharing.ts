/*
 * Controls who besides the owner sees a map: whole families, and single users who joined with a
 * link token. An operation reads the current share, works out the changed fields and stores the
 * merged record through change. The reply of shareReply is built from a new read, so it has to be
 * called after the write.
 */
import { z } from "zod";
import {
  familyShared,
  linkAccepted,
  linked,
  newToken,
  ownerNameFor,
  type Shared,
  sees,
  shareLeft,
  sharingDto,
  usersDto,
} from "../access.ts";
import { upsert } from "../database.ts";
import { id, text } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { mapShareOf, mapShares, places } from "../records/places.ts";
import { placeDto } from "./mapPlaces.ts";

const ownMap = ({ db, caller }: Context) => mapShareOf(db, caller.userId);

/**
 * Fields missing from changes keep the value they have in map, so map has to be freshly read. The
 * upsert matches on ownerUserId, which keeps one record per owner.
 */
function change({ db }: Context, map: Shared, changes: Partial<Shared>): Shared {
  return upsert(mapShares(db), "ownerUserId", { ...map, ...changes });
}

function mapsSharedToCaller(context: Context): Shared[] {
  return mapShares(context.db)
    .all()
    .filter((map) => map.ownerUserId !== context.caller.userId && sees(context, map));
}

function shareReply(context: Context) {
  const { db, caller } = context;
  const map = ownMap(context);
  const { familyIds, isShared, hasShareLink, sharedWithUserIds } = sharingDto(
    db,
    map,
    caller.userId,
  );
  // Keeps only the users who joined by link: with sharedWithUserIds a and b and linkUserIds b, the
  // reply names b alone.
  const memberUserIds = sharedWithUserIds.filter((userId) => map.linkUserIds.includes(userId));
  return {
    share: { familyIds, memberUserIds, isShared, hasLink: hasShareLink },
    users: usersDto(db, [map], caller.userId),
  };
}

export const mapSharing: Area = {
  name: "map-shares",
  operations: {
    GetMapShare: operation({}, (_, context) => ({
      ...shareReply(context),
      sharedToMe: mapsSharedToCaller(context).map((map) => {
        const { ownerUserId, ownerName, familyIds } = sharingDto(
          context.db,
          map,
          context.caller.userId,
        );
        return { ownerUserId, ownerName, familyIds };
      }),
    })),

    ShareMapWithFamily: operation(
      { familyId: id.nullable(), shared: z.boolean() },
      (body, context) => {
        const map = ownMap(context);
        change(context, map, familyShared(context, map, body));
        return shareReply(context);
      },
    ),

    GenerateMapShareLink: operation({}, (_, context) => {
      const map = ownMap(context);
      // An existing token is returned again, so a link that was already sent keeps working.
      return {
        token: change(context, map, { shareToken: map.shareToken ?? newToken() }).shareToken,
      };
    }),

    StopMapShare: operation({ userId: text.nullable() }, ({ userId }, context) => {
      const map = ownMap(context);
      // A null userId ends the sharing for families and link members alike. With a userId only
      // that member goes: a and b without a leaves b, and familyIds stays as it was.
      const changes =
        userId === null
          ? { familyIds: [], linkUserIds: [] }
          : { linkUserIds: map.linkUserIds.filter((member) => member !== userId) };
      // The link ends in either case, or who was removed could accept it again.
      change(context, map, { ...changes, shareToken: null });
      return shareReply(context);
    }),

    AcceptMapShare: operation({ model: z.object({ token: text }) }, ({ model }, context) => {
      const { db, caller } = context;
      const map = linked(mapShares(db).find("shareToken", model.token));
      // The reply below still uses map as it was read before this write. It needs only the owner
      // from it, and that is the key of the record.
      change(context, map, linkAccepted(context, map));
      return {
        share: { ownerUserId: map.ownerUserId, ownerName: ownerNameFor(db, map, caller.userId) },
        places: places(db)
          .where("ownerUserId", map.ownerUserId)
          .filter((place) => !place.deletedDate)
          .map((place) => placeDto(context, place)),
      };
    }),

    LeaveMapShare: operation({ ownerUserId: text }, ({ ownerUserId }, context) => {
      // shareLeft works on the result of mapShareOf, but the write needs a stored row. Without one
      // nothing is written, so leaving cannot create a share for another owner.
      const changes = shareLeft(context, mapShareOf(context.db, ownerUserId));
      const map = mapShares(context.db).find("ownerUserId", ownerUserId);
      if (map) change(context, map, changes);
    }),
  },
};
