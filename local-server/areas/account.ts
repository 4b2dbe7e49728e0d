/*
 * Keeps the caller's avatar and active shopping list on their account row, and tells a preview
 * whose account it shows.
 */
import { sees, visible } from "../access.ts";
import { id } from "../fields.ts";
import { type Area, operation } from "../operation.ts";
import { accounts, avatarModel } from "../records/accounts.ts";
import { lists } from "../records/lists.ts";
import { forbidden } from "../refusal.ts";

export const account: Area = {
  name: "account",
  operations: {
    GetMyAvatar: operation({}, (_, { caller }) => ({ avatar: caller.avatar })),

    UpdateMyAvatar: operation({ model: avatarModel }, ({ model }, { db, caller }) => {
      accounts(db).update(caller.id, { avatar: model });
    }),

    GetMyActiveShoppingList: operation({}, (_, context) => {
      const list = lists(context.db).get(context.caller.activeShoppingListId ?? 0);
      // The stored id can outlive the access to its list. The trash needs its own check, since an
      // owner still sees a deleted list.
      return { shoppingListId: list && !list.deletedDate && sees(context, list) ? list.id : null };
    }),

    SetMyActiveShoppingList: operation({ shoppingListId: id.nullable() }, (body, context) => {
      const { db, caller } = context;
      // Throws before anything is stored if the caller may not see the list. Null skips the check
      // and clears the choice.
      if (body.shoppingListId) visible(context, lists(db).get(body.shoppingListId));
      accounts(db).update(caller.id, { activeShoppingListId: body.shoppingListId });
    }),
  },
};

export const publicPreview: Area = {
  name: "public-preview",
  operations: {
    GetPreviewSession: operation({}, (_, { caller, isPreview }) => {
      // An ordinary signed-in caller is refused too.
      if (!isPreview) throw forbidden();
      return { displayName: caller.name, email: caller.email };
    }),
  },
};
