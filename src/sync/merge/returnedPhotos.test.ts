import { expect, it } from "vitest";
import { photoIdsInUse } from "../../photos/photoCleanup";
import { listFromDto, recipeFromDto } from "../mappers";
import { refreshFromServer } from "../refresh";
import { startAccount, tree } from "../testAccount";

it("keeps the photos of a shared list and recipe that their owner deletes and restores", async () => {
  const shared = { name: "Guláš", ownerName: "Petr", isShared: true };
  const list = { ...shared, id: 1, items: [{ id: 1, name: "Maso", quantity: 1 }] };
  const recipe = { ...shared, id: 2, ingredients: [{ id: 1, name: "Maso", quantity: 1 }] };
  // The server numbers lists and recipes separately.
  const records: Record<string, object[]> = {
    GetShoppingLists: [{ id: 2, name: "Doma", items: [] }, list],
    GetRecipes: [{ id: 1, name: "Lívance" }, recipe],
  };
  const withPhotos = { lists: [listFromDto(list)], recipes: [recipeFromDto(recipe)] };
  for (const { items } of withPhotos.lists) for (const item of items) item.photos = ["item"];
  for (const each of withPhotos.recipes) each.photos = ["recipe"];
  let isGone = true;
  startAccount(withPhotos, [], (operation, { onlyDeleted }) => {
    const items = onlyDeleted ? undefined : records[operation];
    return items && { items: isGone ? items.slice(0, 1) : items };
  });
  await refreshFromServer();
  expect(tree()).toMatchObject({ lists: [{ name: "Doma" }], recipes: [{ name: "Lívance" }] });
  expect([...photoIdsInUse(tree())]).toEqual(["item", "recipe"]);

  isGone = false;
  await refreshFromServer();
  const { lists, recipes, goneRecordPhotos } = tree();
  expect(lists).toMatchObject([{ name: "Doma" }, { items: [{ photos: ["item"] }] }]);
  expect(recipes).toMatchObject([{ name: "Lívance" }, { photos: ["recipe"] }]);
  expect(goneRecordPhotos).toEqual({});
});
