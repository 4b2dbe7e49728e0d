/*
 * Handles recipes from creation through sharing to the trash. Two lookups set the rights:
 * ownRecipe guards deleting, restoring and sharing, while visibleRecipe is enough for editing,
 * moving to a folder and resetting checks. Handlers run the lookup first and write afterwards, so
 * a refusal leaves the data as it was. Replies are built by recipeDto, with ingredients and steps
 * joined in from their own tables.
 */
import { z } from "zod";
import {
  familyShared,
  linkAccepted,
  linked,
  live,
  newToken,
  owned,
  shareLeft,
  trashed,
  usersDto,
  visible,
} from "../access.ts";
import { changesOf, flag, id, text } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import {
  checkOwnerOnly,
  deadlineClears,
  documentDto,
  listed,
  newDocument,
  personalized,
} from "../records/documents.ts";
import { ingredients, type Recipe, recipeModel, recipes, steps } from "../records/recipes.ts";
import { found } from "../refusal.ts";

/**
 * The client's creation date can be set when a recipe is created but not changed later.
 */
const changes = changesOf(recipeModel.omit({ clientCreatedDate: true }), {
  ...deadlineClears,
  clearTimeMinutes: { timeMinutes: null },
  clearServings: { servings: null },
});

/**
 * With withRows false the spread adds nothing, so the keys ingredients and steps are absent rather
 * than empty.
 */
function recipeDto({ db, caller }: Context, recipe: Recipe, withRows = true) {
  return {
    ...documentDto(db, recipe, caller.userId),
    ...(withRows && {
      ingredients: ingredients(db).where("recipeId", recipe.id),
      steps: steps(db).where("recipeId", recipe.id),
    }),
  };
}

const ownRecipe = (context: Context, recipeId: number) =>
  owned(context, recipes(context.db).get(recipeId));

export const visibleRecipe = (context: Context, recipeId: number) =>
  visible(context, recipes(context.db).get(recipeId));

// A locked recipe still takes changes: in a device's queue the lock can overtake earlier edits.
export const recipeArea: Area = {
  name: "recipes",
  operations: {
    GetRecipes: operation({ includeItems: flag, onlyDeleted: flag }, (body, context) => {
      // The users are drawn from the same filtered recipes as the items, so the reply covers only
      // people connected with what the caller sees.
      const seen = listed(context, recipes(context.db).all(), body.onlyDeleted);
      return {
        items: seen.map((recipe) => recipeDto(context, recipe, body.includeItems)),
        users: usersDto(context.db, seen, context.caller.userId),
      };
    }),

    CreateRecipe: operation({ model: recipeModel }, ({ model }, context) => {
      // The fields of newDocument come last and win over the same fields in the model.
      const recipe = recipes(context.db).add({ ...model, ...newDocument(context.caller.userId) });
      return { recipe: recipeDto(context, recipe) };
    }),

    UpdateRecipe: operation({ id, model: changes }, (body, context) => {
      // Seeing a recipe is enough to edit it, but some fields are for the owner only.
      // checkOwnerOnly needs both the stored recipe and the changes, and has to run before the
      // update.
      checkOwnerOnly(context, visibleRecipe(context, body.id), body.model);
      recipes(context.db).update(body.id, body.model);
    }),

    DeleteRecipe: operation({ id }, (body, context) => {
      // A repeated delete keeps the first date, so the recipe does not look newly trashed.
      const deletedDate = ownRecipe(context, body.id).deletedDate ?? new Date().toISOString();
      recipes(context.db).update(body.id, { deletedDate });
    }),

    RestoreRecipe: operation({ id }, (body, context) => {
      recipes(context.db).update(ownRecipe(context, body.id).id, { deletedDate: null });
    }),

    PermanentlyDeleteRecipe: operation({ id }, (body, context) => {
      // Checked from the inside out: first that the caller owns the recipe, then that it is in the
      // trash, and only then is it removed.
      recipes(context.db).remove(trashed(ownRecipe(context, body.id)).id);
    }),

    EmptyRecipeTrash: operation({}, (_, { db, caller }) => {
      // Goes through the caller's own recipes only, so a trashed recipe that someone shared with
      // them is left alone.
      for (const recipe of recipes(db).where("ownerUserId", caller.userId)) {
        if (recipe.deletedDate) recipes(db).remove(recipe.id);
      }
    }),

    MoveRecipeToFolder: operation(
      { recipeId: id, folderId: id.nullable() },
      ({ recipeId, folderId }, context) => {
        const recipe = visibleRecipe(context, recipeId);
        // The folder goes through personalized together with the caller's context, instead of
        // being written to the recipe directly as other fields are.
        recipes(context.db).update(recipeId, personalized(context, recipe, { folderId }));
      },
    ),

    ResetRecipeChecks: operation({ recipeId: id }, ({ recipeId }, context) => {
      // Called for its check alone. The rows hold no rights of their own, so nothing else guards
      // the loop below.
      visibleRecipe(context, recipeId);
      for (const rows of [ingredients(context.db), steps(context.db)]) {
        for (const row of rows.where("recipeId", recipeId))
          rows.update(row.id, { isChecked: false });
      }
    }),

    ShareRecipeWithFamily: operation(
      { recipeId: id, familyId: id.nullable(), shared: z.boolean() },
      (body, context) => {
        // Sharing needs a recipe that passes live as well as ownership, and so does making a link.
        const recipe = live(ownRecipe(context, body.recipeId));
        recipes(context.db).update(recipe.id, familyShared(context, recipe, body));
      },
    ),

    GenerateShareLink: operation({ recipeId: id }, ({ recipeId }, context) => {
      // A token that exists is reused, so links sent earlier stay valid. The update then writes
      // the same value again.
      const token = live(ownRecipe(context, recipeId)).shareToken ?? newToken();
      recipes(context.db).update(recipeId, { shareToken: token });
      return { token };
    }),

    AcceptShare: operation({ model: z.object({ token: text }) }, ({ model }, context) => {
      const { db, caller } = context;
      const shared = linked(recipes(db).find("shareToken", model.token));
      // The reply uses the updated recipe, not shared, so that it already includes the caller as a
      // member.
      const recipe = recipes(db).update(shared.id, linkAccepted(context, shared));
      return { recipe: recipeDto(context, recipe), users: usersDto(db, [recipe], caller.userId) };
    }),

    LeaveShare: operation({ recipeId: id }, ({ recipeId }, context) => {
      // Looked up with found rather than visibleRecipe, which leaves it to shareLeft to deal with
      // a caller who has no access.
      const recipe = found(recipes(context.db).get(recipeId));
      recipes(context.db).update(recipeId, shareLeft(context, recipe));
    }),
  },
};
