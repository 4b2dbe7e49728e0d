import { z } from "zod";
import { foldSearchText } from "../../src/utils/foldSearchText.ts";
import { distanceMeters } from "../../src/utils/geo.ts";
import { ofAccount, table } from "../database.ts";
import { id, text } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import {
  type Publication,
  publications,
  publicPhotos,
  publicPlaces,
  reactions,
  type Vote,
} from "../records/publications.ts";
import { userNames } from "../records/userNames.ts";
import { found, Refusal } from "../refusal.ts";
import { addSamplePublications } from "../sampleCommunity.ts";

const withdrawnVisibleMs = 7 * 24 * 3_600_000;
const defaultPageSize = 20;

const vote = z.literal([1, -1]);
const reportModel = z.object({
  communityListId: id,
  reasonCode: z.enum([
    "OFFENSIVE",
    "SPAM",
    "PERSONAL_DATA",
    "PRIVATE_PLACE",
    "MISLEADING",
    "OTHER",
  ]),
  detail: text.default(""),
});

const reports = table<z.output<typeof reportModel> & { userId: string }>()("reports", {
  communityListId: { references: "publications" },
  userId: ofAccount,
});

const isListed = ({ withdrawnDate }: Publication) =>
  !withdrawnDate || Date.now() - Date.parse(withdrawnDate) < withdrawnVisibleMs;

function listed({ db }: Context, publicationId: number): Publication | undefined {
  const publication = publications(db).get(publicationId);
  return publication && isListed(publication) ? publication : undefined;
}

const withdrawn = () => new Refusal(400, "Autor tenhle košík stáhl z Komunity.");

/** A publication that the caller may rate and report. */
function judged(context: Context, publicationId: number): Publication {
  const publication = found(listed(context, publicationId));
  if (publication.authorUserId === context.caller.userId) {
    throw new Refusal(403, "Vlastní košík nejde hodnotit ani nahlásit.");
  }
  if (publication.withdrawnDate) throw withdrawn();
  return publication;
}

function reactionOf({ db, caller: { userId } }: Context, publicationId: number) {
  const known = reactions(db)
    .where("publicationId", publicationId)
    .find((reaction) => reaction.userId === userId);
  return (
    known ??
    reactions(db).add({ publicationId, userId, vote: null, placeVotes: {}, isFavorite: false })
  );
}

/** The same vote again takes it back. */
const toggled = (former: Vote | null | undefined, next: Vote) => (former === next ? null : next);

const tally = (votes: (Vote | null | undefined)[]) => ({
  likeCount: votes.filter((given) => given === 1).length,
  dislikeCount: votes.filter((given) => given === -1).length,
});

/** A publication as the caller sees it. The author appears only under the user name. */
function view({ db, caller }: Context, publication: Publication) {
  const { id, title, emoji, description, publishedDate, authorUserId } = publication;
  const all = reactions(db).where("publicationId", id);
  const own = all.find(({ userId }) => userId === caller.userId);
  const isMine = authorUserId === caller.userId;
  const places = publicPlaces(db)
    .where("publicationId", id)
    .sort((a, b) => a.sortOrder - b.sortOrder)
    .map(({ publicationId, itemId, ...place }) => ({
      ...place,
      ...tally(all.map(({ placeVotes }) => placeVotes[place.id])),
      myVote: own?.placeVotes[place.id] ?? null,
    }));
  const votes = all.flatMap(({ vote, placeVotes }) => [
    vote,
    ...places.map((place) => placeVotes[place.id]),
  ]);
  const list = {
    id,
    title,
    emoji,
    description,
    publishedDate,
    authorUserName: userNames(db).find("userId", authorUserId)?.userName ?? "",
    ...tally(votes),
    myVote: own?.vote ?? null,
    placeCount: places.length,
    viewCount: all.filter(({ userId }) => userId !== authorUserId).length,
    isFavorite: own?.isFavorite ?? false,
    isWithdrawn: publication.withdrawnDate !== null,
    isMine,
    shoppingListId: isMine ? publication.shoppingListId : null,
  };
  return { list, places };
}

const catalogue = (context: Context) =>
  publications(context.db)
    .all()
    .filter(isListed)
    .map((publication) => view(context, publication));

function detailReply(context: Context, publication: Publication) {
  const { list, places } = view(context, publication);
  const photosOf = (placeId: number) => publicPhotos(context.db).where("placeId", placeId);
  return {
    list: { ...list, places: places.map((place) => ({ ...place, photos: photosOf(place.id) })) },
  };
}

/** What each order puts first: the highest value. */
const ranks = {
  newest: (list) => Date.parse(list.publishedDate),
  topRated: (list) => list.likeCount - list.dislikeCount,
  mostViewed: (list) => list.viewCount,
} satisfies Record<string, (list: ReturnType<typeof view>["list"]) => number>;

export const community: Area = {
  name: "community",
  operations: {
    GetCommunityLists: operation(
      {
        skip: z.int().min(0).default(0),
        take: z.int().min(0).max(100).default(0),
        search: text.default(""),
        sort: z.enum(["newest", "topRated", "mostViewed"]).catch("newest"),
        lat: z.number().optional(),
        lng: z.number().optional(),
        radiusKm: z.number().positive().optional(),
      },
      ({ skip, take, search, sort, lat, lng, radiusKm }, context) => {
        const hasArea = lat !== undefined && lng !== undefined && radiusKm !== undefined;
        const isInArea = (place: { lat: number; lng: number }) =>
          hasArea && distanceMeters({ lat, lng }, place) <= radiusKm * 1000;
        const wanted = foldSearchText(search.trim());
        const rank = ranks[sort];
        const all = catalogue(context);
        const lists = all
          .filter(({ places }) => !hasArea || places.some(isInArea))
          .filter(({ list, places }) =>
            [list.title, list.authorUserName, ...places.map(({ name }) => name)].some((text) =>
              foldSearchText(text).includes(wanted),
            ),
          )
          .map(({ list }) => list)
          .sort((a, b) => rank(b) - rank(a) || b.id - a.id);
        const end = skip + (take || defaultPageSize);
        return {
          lists: lists.slice(skip, end),
          hasMore: lists.length > end,
          placesInArea: all.flatMap(({ places }) => places).filter(isInArea).length,
        };
      },
    ),

    GetCommunityListById: operation({ id }, (body, context) => {
      const publication = listed(context, body.id);
      if (!publication) return { list: null };
      // The reaction's row is what counts as a view.
      if (!context.isPreview) reactionOf(context, publication.id);
      return detailReply(context, publication);
    }),

    GetCommunityMapPlaces: operation({}, (_, context) => ({
      places: catalogue(context).flatMap(({ list, places }) =>
        places.map((place) => ({
          ...place,
          communityListId: list.id,
          listTitle: list.title,
          listEmoji: list.emoji,
          isWithdrawn: list.isWithdrawn,
        })),
      ),
    })),

    RateCommunityList: operation({ communityListId: id, vote }, (body, context) => {
      const publication = judged(context, body.communityListId);
      const own = reactionOf(context, publication.id);
      reactions(context.db).update(own.id, { vote: toggled(own.vote, body.vote) });
      return detailReply(context, publication);
    }),

    RateCommunityListPlace: operation({ communityListPlaceId: id, vote }, (body, context) => {
      const place = found(publicPlaces(context.db).get(body.communityListPlaceId));
      const publication = judged(context, place.publicationId);
      const { id, placeVotes } = reactionOf(context, publication.id);
      reactions(context.db).update(id, {
        placeVotes: { ...placeVotes, [place.id]: toggled(placeVotes[place.id], body.vote) },
      });
      return detailReply(context, publication);
    }),

    SetCommunityListFavorite: operation(
      { communityListId: id, isFavorite: z.boolean() },
      ({ communityListId, isFavorite }, context) => {
        const publication = found(listed(context, communityListId));
        const isMine = publication.authorUserId === context.caller.userId;
        if (isFavorite && publication.withdrawnDate && !isMine) throw withdrawn();
        reactions(context.db).update(reactionOf(context, communityListId).id, { isFavorite });
        return detailReply(context, publication);
      },
    ),

    ReportCommunityList: operation(reportModel.shape, (report, context) => {
      judged(context, report.communityListId);
      reports(context.db).add({ ...report, userId: context.caller.userId });
    }),
  },
  samples: addSamplePublications,
};
