import { afterEach, expect, it, vi } from "vitest";
import { listOperations } from "../../lists/listOperations";
import { addNotification } from "../../notifications/notificationFeed";
import { photoIdsInUse } from "../../photos/photoCleanup";
import { listHubHandlers } from "../hub/listHubHandlers";
import { listFromDto, recipeFromDto } from "../mappers";
import { refreshFromServer } from "../refresh";
import { startAccount, tree } from "../testAccount";

const milk = { name: "Mléko", quantity: 1, userCreatedDate: "2026-01-01T08:00:00Z" };
const old = { ...milk, id: 10, shoppingListId: 1 };
const other = { ...milk, id: 20, shoppingListId: 2 };
const basket = { id: 3, source: "basket", name: "Seznam" };

const hub = listHubHandlers(addNotification);
const addOther = () =>
  hub["item.created"]?.({ item: { ...other, userCreatedDate: new Date().toISOString() } });
const deleteOld = () => hub["item.deleted"]?.({ itemId: 10 });

function start(items: object[], answer?: (operation: string) => object | undefined) {
  const pictured = listFromDto({ id: 1, name: "Víkend", items: [old] });
  for (const item of pictured.items) item.photos = ["p"];
  const lists = [pictured, listFromDto({ id: 2, name: "Chata", items })];
  startAccount({ lists }, [], (operation, { onlyDeleted }) =>
    onlyDeleted ? undefined : answer?.(operation),
  );
}
const photos = () =>
  Object.fromEntries(
    tree().lists.map(({ name, items }) => [name, items.map((item) => item.photos ?? null)]),
  );

afterEach(() => {
  vi.useRealTimers();
});

it.each([
  ["a new item, then a deleted one", [addOther, deleteOld]],
  ["a deleted item, then a new one", [deleteOld, addOther]],
])("follow an item that another device moves to another list: %s", (_, events) => {
  start([]);
  for (const send of events) send();
  expect(photos()).toEqual({ Víkend: [], Chata: [["p"]] });
  expect(tree().goneRecords).toEqual([]);
});

it("follow it also when this device hears of the move later, in one refresh", async () => {
  const lists = [
    { id: 1, name: "Víkend", items: [] },
    { id: 2, name: "Chata", items: [other] },
    basket,
  ];
  start([], (operation) => (operation === "GetShoppingLists" ? { items: lists } : undefined));
  await refreshFromServer();
  expect(photos()).toEqual({ Víkend: [], Chata: [["p"]] });
});

it("return to their own item when lists with items of the same name come back together", async () => {
  const lists: object[] = [];
  start([other], (operation) =>
    operation === "GetShoppingLists" ? { items: [...lists, basket] } : undefined,
  );
  await refreshFromServer();
  expect(photos()).toEqual({});
  lists.push({ id: 2, name: "Chata", items: [other] }, { id: 1, name: "Víkend", items: [old] });
  await refreshFromServer();
  expect(photos()).toEqual({ Víkend: [["p"]], Chata: [null] });
});

it("stay with an unsent item whose list somebody else has deleted meanwhile", async () => {
  const shared = listFromDto({ id: 1, name: "Víkend", ownerName: "Petr", isShared: true });
  startAccount({ lists: [shared] }, [], (operation) =>
    operation === "CreateShoppingListItem" ? 503 : undefined,
  );
  listOperations.addItem("srv-1", { name: "Sůl", photos: ["p"] });
  await refreshFromServer();
  expect(photos()).toEqual({ "Víkend (jen moje)": [["p"]] });
});

it("don't go to an older item with the name of a deleted one, nor to a much later one", () => {
  start([other]);
  deleteOld();
  vi.useFakeTimers({ now: Date.now() + 3_600_000, toFake: ["Date"] });
  hub["item.created"]?.({ item: { ...other, id: 21, userCreatedDate: new Date().toISOString() } });
  expect(photos()).toEqual({ Víkend: [], Chata: [null, null] });
});

it.each([
  ["list.deleted", { shoppingListId: 1 }],
  ["list.updated", { shoppingList: { id: 1, isShared: false } }],
  ["refresh", {}],
])("return with a shared list and recipe that their owner restores: %s", async (event, payload) => {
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
  hub[event]?.(payload);
  await refreshFromServer();
  expect(tree()).toMatchObject({ lists: [{ name: "Doma" }], recipes: [{ name: "Lívance" }] });
  expect([...photoIdsInUse(tree())].sort()).toEqual(["item", "recipe"]);

  isGone = false;
  await refreshFromServer();
  const { lists, recipes, goneRecords } = tree();
  expect(lists).toMatchObject([{ name: "Doma" }, { items: [{ photos: ["item"] }] }]);
  expect(recipes).toMatchObject([{ name: "Lívance" }, { photos: ["recipe"] }]);
  expect(goneRecords).toEqual([]);
});
