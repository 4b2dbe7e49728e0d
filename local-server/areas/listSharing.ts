/*
 * Shares shopping lists with a family or through a link, and lets guests who hold the link's token
 * read and edit a list. Operations for signed-in users compute a set of changes and pass it to
 * `changeSharing`, which saves it and announces the list. Guest operations find the list by its
 * token on each call, so revoking the token ends their access at once. Their edits go through the
 * same `addItem` and `changeItem` that list items use elsewhere.
 */
import { z } from "zod";
import { people, sampleShareToken } from "../../dev/household.ts";
import {
  familyShared,
  linkAccepted,
  linked,
  live,
  newToken,
  owned,
  type Shared,
  shareLeft,
  usersDto,
  viewersOf,
} from "../access.ts";
import type { Database } from "../database.ts";
import { id, text } from "../fields.ts";
import { announceList } from "../listEvents.ts";
import {
  type Area,
  type Context,
  type GuestContext,
  guestOperation,
  operation,
} from "../operation.ts";
import { itemModel, items, type List, listDto, lists } from "../records/lists.ts";
import { found, Refusal } from "../refusal.ts";
import { addItem, changeItem } from "./shoppingListItems.ts";
import { listReply } from "./shoppingLists.ts";

const byToken = { model: z.object({ token: text }) };

/**
 * An empty set of changes means that nothing is different, so it neither writes nor announces.
 */
function changeSharing(context: Context, list: List, changes: Partial<Shared>): List {
  if (Object.keys(changes).length === 0) return list;
  const changed = lists(context.db).update(list.id, changes);
  // The viewers are computed from the list as it was passed in, while the announcement carries the
  // changed one. Someone whom the change shuts out would be missing if they were computed from
  // `changed`.
  announceList(context, changed, viewersOf(context.db, list));
  return changed;
}

const ownList = (context: Context, listId: number) => owned(context, lists(context.db).get(listId));
const linkedList = (db: Database, token: string) => linked(lists(db).find("shareToken", token));

/**
 * Guest edits start here, so that the read-only switch is applied to each of them. The preview
 * uses `linkedList` directly and stays available when the switch is on.
 */
function listForGuestEdit({ db, switches }: GuestContext, token: string): List {
  const list = linkedList(db, token);
  if (switches.readOnlyGuests) throw new Refusal(403, "Tento seznam jde jen prohlížet.");
  return list;
}

export const listSharing: Area = {
  name: "shopping-lists",
  operations: {
    ShareListWithFamily: operation(
      { shoppingListId: id, familyId: id.nullable(), shared: z.boolean() },
      (body, context) => {
        const list = live(ownList(context, body.shoppingListId));
        return listReply(context, changeSharing(context, list, familyShared(context, list, body)));
      },
    ),

    GenerateShareLink: operation({ shoppingListId: id }, ({ shoppingListId }, context) => {
      const list = live(ownList(context, shoppingListId));
      // An existing token is kept, so links already passed on go on working and a repeated call
      // changes nothing.
      const changes = list.shareToken ? {} : { shareToken: newToken() };
      return { token: changeSharing(context, list, changes).shareToken };
    }),

    RevokeShareLink: operation({ shoppingListId: id }, ({ shoppingListId }, context) => {
      const list = ownList(context, shoppingListId);
      // Clearing the token alone would stop new visitors only; emptying `linkUserIds` also removes
      // those who had already joined through the link.
      const revoked = changeSharing(context, list, { shareToken: null, linkUserIds: [] });
      return listReply(context, revoked);
    }),

    AcceptShare: operation(byToken, ({ model }, context) => {
      const list = linkedList(context.db, model.token);
      return listReply(context, changeSharing(context, list, linkAccepted(context, list)));
    }),

    LeaveShare: operation({ shoppingListId: id }, ({ shoppingListId }, context) => {
      const list = found(lists(context.db).get(shoppingListId));
      changeSharing(context, list, shareLeft(context, list));
    }),

    PreviewSharedShoppingList: guestOperation(byToken, ({ model }, { db, switches }) => {
      const list = linkedList(db, model.token);
      // Family ids and reminder recipients are taken out here, so they don't reach a guest.
      const { familyIds, remindRecipientUserIds, ...fields } = listDto(db, list, null);
      return {
        shoppingList: { ...fields, items: items(db).where("shoppingListId", list.id) },
        users: usersDto(db, [list], null),
        canEditItems: !switches.readOnlyGuests,
      };
    }),

    AddSharedShoppingListItem: guestOperation({ token: text, name: text }, (body, context) => {
      const list = listForGuestEdit(context, body.token);
      const name = body.name.trim();
      if (!name) throw new Refusal(400, "Položka potřebuje název.");
      if (list.isLocked) throw new Refusal(400, "Seznam je zamčený.");
      // Puts the item after the existing ones: orders 0 and 4 give 5, and an empty list gives 0.
      // Gaps are not filled.
      const sortOrder = items(context.db)
        .where("shoppingListId", list.id)
        .reduce((next, item) => Math.max(next, item.sortOrder + 1), 0);
      // A guest's item is placed at the top level, never under another item.
      const fields = { ...itemModel.parse({ name, sortOrder }), parentItemId: null };
      return { item: addItem(context, list, fields) };
    }),

    SetSharedShoppingListItemChecked: guestOperation(
      { token: text, itemId: id, isChecked: z.boolean() },
      ({ token, itemId, isChecked }, context) => {
        const list = listForGuestEdit(context, token);
        const item = items(context.db).get(itemId);
        // An item of another list is treated like a missing one, so a token gives no hold on items
        // outside its own list.
        const own = found(item?.shoppingListId === list.id ? item : undefined);
        return { item: changeItem(context, list, own, { isChecked }) };
      },
    ),
  },
  samples(db) {
    // Only the first list found gets the fixed token, and an account without lists is left alone.
    const [petrs] = lists(db).where("ownerUserId", people.petr.sub);
    if (petrs) lists(db).update(petrs.id, { shareToken: sampleShareToken });
  },
};
