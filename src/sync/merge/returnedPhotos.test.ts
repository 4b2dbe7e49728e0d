import { expect, it } from "vitest";
import { photoIdsInUse } from "../../photos/photoCleanup";
import { listFromDto, recipeFromDto } from "../mappers";
import { refreshFromServer } from "../refresh";
import { startAccount, tree } from "../testAccount";

it("keeps the photos of a shared list and recipe that their owner deletes and restores", async () => {
  const own = { id: 1, name: "Guláš", ownerName: "Petr", isShared: true };
  const list = { ...own, items: [{ id: 1, name: "Maso", quantity: 1 }] };
  const recipe = { ...own, ingredients: [{ id: 1, name: "Maso", quantity: 1 }] };
  const withPhotos = { lists: [listFromDto(list)], recipes: [recipeFromDto(recipe)] };
  for (const { items } of withPhotos.lists) for (const item of items) item.photos = ["item"];
  for (const each of withPhotos.recipes) each.photos = ["recipe"];
  let isGone = true;
  startAccount(withPhotos, [], (operation, { onlyDeleted }) => {
    if (isGone || onlyDeleted) return undefined;
    if (operation === "GetShoppingLists") return { items: [list] };
    return operation === "GetRecipes" ? { items: [recipe] } : undefined;
  });
  await refreshFromServer();
  expect(tree()).toMatchObject({ lists: [], recipes: [] });
  expect([...photoIdsInUse(tree())]).toEqual(["item", "recipe"]);

  isGone = false;
  await refreshFromServer();
  const { lists, recipes, goneRecordPhotos } = tree();
  expect(lists).toMatchObject([{ items: [{ photos: ["item"] }] }]);
  expect(recipes).toMatchObject([{ photos: ["recipe"] }]);
  expect(goneRecordPhotos).toEqual({});
});
