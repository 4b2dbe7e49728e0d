import { expect, it } from "vitest";
import { defaultAppState } from "../../../state/defaultAppState";
import { pushTarget } from "./pushTarget";

const state = {
  lists: [{ id: "lmade", serverId: 7, name: "Grilovačka", items: [] }],
  basket: { ...defaultAppState.basket, serverId: 8 },
  recipes: [{ id: "rmade", serverId: 7, name: "Svíčková", ingredients: [], steps: [] }],
};

it.each([
  [{ type: "family.invited", shoppingListId: "7" }, { route: "family" }],
  [{ type: "cycle.start" }, { route: "notifications" }],
  [
    { type: "recipe.shared", recipeId: "7" },
    { route: "recipeDetail", params: { id: "rmade" } },
  ],
  [
    { type: "recipe.reminder", recipeId: 5 },
    { route: "recipeDetail", params: { id: "srv-5" } },
  ],
  [
    { type: "recipe.shared", shoppingListId: 7 },
    { route: "detail", params: { id: "lmade" } },
  ],
  [{ type: "list.deleted", shoppingListId: "7" }, { route: "home" }],
  [{ shoppingListId: "8" }, { route: "detail", params: { id: "basket" } }],
  [
    { type: "list.changed", shoppingListId: "9" },
    { route: "detail", params: { id: "srv-9" } },
  ],
  [{ type: "news", recipeId: "7" }, null],
  [{}, null],
  [undefined, null],
])("%j leads to %j", (data, target) => {
  expect(pushTarget(data, state)).toEqual(target);
});
