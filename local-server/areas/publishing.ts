/*
 * Publishes a shopping list to the community as a separate copy, so later edits to the list stay
 * private until it is published again. A request passes the checks on the list, the user name and
 * the rules, then moderation, and only then does publish write the copy. A fingerprint stored with
 * the copy is compared with a new snapshot to tell whether the list has changed since. Withdrawing
 * and the sample data work on the same tables.
 */
import { createHash } from "node:crypto";
import { z } from "zod";
import { people } from "../../dev/household.ts";
import { photoLimits, publicPhotoPattern } from "../../src/community/publish/photoLimits.ts";
import { isPoint } from "../../src/utils/geo.ts";
import { owned } from "../access.ts";
import { type Database, ofAccount, table, upsert } from "../database.ts";
import { flag, id, text } from "../fields.ts";
import { announceList } from "../listEvents.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { items, type List, lists } from "../records/lists.ts";
import {
  publications,
  publicPhotos,
  publicPlaces,
  withdrawPublication,
} from "../records/publications.ts";
import { userNames } from "../records/userNames.ts";
import { Refusal } from "../refusal.ts";

const ruleConsents = table<{ userId: string }>()("ruleConsents", { userId: ofAccount });

/**
 * The limits count characters of the data URL as sent, not bytes of the decoded image.
 */
const photo = z.object({
  name: z.string().max(photoLimits.nameLength).default(""),
  desc: z.string().max(photoLimits.descLength).default(""),
  dataUrl: z.string().max(photoLimits.photoLength).regex(publicPhotoPattern),
});

/** What only the author's device knows. */
const attachmentsModel = z.object({
  placePhotos: z
    .array(z.object({ itemId: id, photos: z.array(photo).max(photoLimits.perItem) }))
    .refine(
      (entries) =>
        entries.flatMap(({ photos }) => photos).reduce((sum, one) => sum + one.dataUrl.length, 0) <=
        photoLimits.totalLength,
      "Fotky jsou příliš velké",
    )
    .default([]),
  customSymbols: z.record(text, z.string().max(64)).default({}),
});

/**
 * Items without coordinates are dropped and the rest are renumbered from 0, so sort orders 10, 40
 * and 70 become 0, 1 and 2. A change in spacing, or in an item that is not on the map, therefore
 * leaves the fingerprint alone.
 */
function snapshotOf(db: Database, list: List) {
  const places = items(db)
    .where("shoppingListId", list.id)
    .filter(isPoint)
    .sort((a, b) => a.sortOrder - b.sortOrder)
    .map((item, sortOrder) => ({
      itemId: item.id,
      name: item.name,
      address: item.address ?? "",
      note: item.notes ?? "",
      lat: item.lat,
      lng: item.lng,
      sortOrder,
      symbol: item.category ?? "",
    }));
  const head = { title: list.name, emoji: list.emoji ?? "", description: list.description ?? "" };
  // The hash depends on the fields and on their order in the JSON. Adding or reordering one here
  // makes publications stored earlier count as outdated. Photos and custom symbols are not part of
  // it, so changing only those does not mark a list as outdated.
  const fingerprint = createHash("sha256")
    .update(JSON.stringify([head, places]))
    .digest("base64");
  return { ...head, fingerprint, places };
}

interface Reason {
  code: string;
  detail?: string;
  message?: string;
  place?: string;
}

/** Fixed rules, in place of the language model that this server lacks. */
function objectionsTo({ title, description, places }: ReturnType<typeof snapshotOf>): Reason[] {
  // Reasons are gathered rather than returned at the first hit, so the author sees all objections
  // at once.
  const reasons: Reason[] = [];
  const hasLink = (...texts: string[]) => /https?:\/\/|www\./i.test(texts.join(" "));
  const spam = { code: "SPAM", detail: "Odkazy a reklama do Komunity nepatří." };
  if (places.length < 3) {
    reasons.push({ code: "TOO_FEW_PLACES", detail: "Košík potřebuje aspoň 3 místa na mapě." });
  }
  if (hasLink(title, description)) reasons.push(spam);
  // One place can give two reasons, for example a private name with a link in its note. Each
  // carries the name of the place, unlike a link in the title or description.
  for (const { name: place, address, note } of places) {
    if (/babičk|babičc/i.test(place)) {
      reasons.push({ code: "PRIVATE_PLACE", detail: "Tohle vypadá jako soukromé místo.", place });
    }
    if (hasLink(place, address, note)) reasons.push({ ...spam, place });
  }
  return reasons;
}

/** Stores the snapshot. A publication and its places keep their ids, and so their votes. */
function publish(db: Database, list: List, attachments: z.output<typeof attachmentsModel>): List {
  const { places, ...head } = snapshotOf(db, list);
  // Matching on shoppingListId reuses the row of an earlier publication. The null withdrawnDate
  // brings a withdrawn one back.
  const { id: publicationId } = upsert(publications(db), "shoppingListId", {
    ...head,
    authorUserId: list.ownerUserId,
    shoppingListId: list.id,
    publishedDate: new Date().toISOString(),
    withdrawnDate: null,
  });
  // Read before the removal, because the loop below takes the old ids from it.
  const former = publicPlaces(db).where("publicationId", publicationId);
  for (const place of former) publicPlaces(db).remove(place.id);
  const customSymbols = new Map(Object.entries(attachments.customSymbols));
  for (const place of places) {
    const emoji = customSymbols.get(place.symbol);
    // The second argument hands on the former id: if item 7 was public place 31, it becomes 31
    // again. An item that was not published before passes undefined. A symbol with a custom emoji
    // is stored as that emoji with the prefix "emoji:", since other users lack the author's
    // symbols.
    const { id: placeId } = publicPlaces(db).add(
      { ...place, publicationId, symbol: emoji ? `emoji:${emoji}` : place.symbol },
      former.find(({ itemId }) => itemId === place.itemId)?.id,
    );
    // The search goes from places to uploads, so photos for an item outside the snapshot are
    // ignored. If an itemId is repeated, its first entry counts.
    const upload = attachments.placePhotos.find(({ itemId }) => itemId === place.itemId);
    for (const photo of upload?.photos ?? []) publicPhotos(db).add({ ...photo, placeId });
  }
  // The name becomes locked once something has been published under it.
  const name = userNames(db).find("userId", list.ownerUserId);
  if (name) userNames(db).update(name.id, { isLocked: true });
  return lists(db).update(list.id, { isPublished: true });
}

function stateOf({ db, caller }: Context, list: List) {
  const publication = publications(db).find("shoppingListId", list.id);
  // Without a publication the left side is undefined, which is not null, so a list that was never
  // published is neither published nor withdrawn.
  const isPublished = publication?.withdrawnDate === null;
  return {
    isPublished,
    isOutdated: isPublished && publication.fingerprint !== snapshotOf(db, list).fingerprint,
    isWithdrawn: Boolean(publication?.withdrawnDate),
    hasAcceptedRules: ruleConsents(db).find("userId", caller.userId) !== undefined,
    hasUserName: userNames(db).find("userId", caller.userId) !== undefined,
  };
}

const ownList = (context: Context, listId: number) => owned(context, lists(context.db).get(listId));

export const publishing: Area = {
  name: "community",
  operations: {
    GetCommunityPublishState: operation({ shoppingListId: id }, (body, context) => ({
      state: stateOf(context, ownList(context, body.shoppingListId)),
    })),

    PublishShoppingList: operation(
      { shoppingListId: id, acceptRules: flag, ...attachmentsModel.shape },
      (body, context) => {
        const { db, caller, switches } = context;
        const list = ownList(context, body.shoppingListId);
        // These refusals all come before the first write, so a refused request stores nothing, not
        // even the consent.
        if (list.deletedDate) throw new Refusal(400, "Nejdřív košík obnov z koše.");
        if (!userNames(db).find("userId", caller.userId)) {
          throw new Refusal(400, "Nejdřív si v profilu nastav uživatelské jméno.");
        }
        if (!body.acceptRules) throw new Refusal(400, "Nejdřív odsouhlas pravidla Komunity.");
        // Stored before moderation, so the consent stays even when the list is then turned down.
        upsert(ruleConsents(db), "userId", { userId: caller.userId });

        // A moderationRefusal switch replaces the rules and always means refusal. Even an empty
        // array does, which is why isApproved tests the switch as well as the number of reasons.
        const reasons = switches.moderationRefusal ?? objectionsTo(snapshotOf(db, list));
        const isApproved = !switches.moderationRefusal && reasons.length === 0;
        if (isApproved) announceList(context, publish(db, list, body));
        // stateOf looks up the publication again, so the reply shows the outcome although list was
        // read before publishing.
        return { state: stateOf(context, list), moderation: { isApproved, reasons } };
      },
    ),

    UnpublishShoppingList: operation({ shoppingListId: id }, (body, context) => {
      const list = ownList(context, body.shoppingListId);
      // The publication and the isPublished flag on the list are separate records of the same
      // fact, so both have to change here.
      withdrawPublication(context.db, list.id);
      announceList(context, lists(context.db).update(list.id, { isPublished: false }));
      return { state: stateOf(context, list) };
    }),
  },

  // The user name is added first, so that publish can find and lock it. Lists flagged as published
  // go straight to publish, without the moderation rules.
  samples(db) {
    const userName = "jana_z_olomouce";
    userNames(db).add({ userId: people.jana.sub, userName, lowerCased: userName, isLocked: false });
    for (const list of lists(db).all()) {
      if (!list.isPublished) continue;
      upsert(ruleConsents(db), "userId", { userId: list.ownerUserId });
      // Parsing an empty object fills in the defaults: no photos and no custom symbols.
      publish(db, list, attachmentsModel.parse({}));
    }
  },
};
