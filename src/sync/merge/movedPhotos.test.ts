import { expect, it } from "vitest";
import { listOperations } from "../../lists/listOperations";
import { addNotification } from "../../notifications/notificationFeed";
import { listHubHandlers } from "../hub/listHubHandlers";
import { listFromDto } from "../mappers";
import { refreshFromServer } from "../refresh";
import { startAccount, tree } from "../testAccount";

const milk = { name: "Mléko", quantity: 1, userCreatedDate: "2026-01-01T08:00:00Z" };
const old = { ...milk, id: 10, shoppingListId: 1 };
const other = { ...milk, id: 20, shoppingListId: 2 };
const basket = { id: 3, source: "basket", name: "Seznam" };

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

it("follow an item that another device moves to another list", () => {
  start([]);
  const hub = listHubHandlers(addNotification);
  const item = { ...other, userCreatedDate: new Date().toISOString() };
  hub["item.created"]?.({ item });
  hub["item.deleted"]?.({ itemId: 10 });
  expect(photos()).toEqual({ Víkend: [], Chata: [["p"]] });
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

it("stay with an unsent item whose list somebody else has deleted meanwhile", async () => {
  const shared = listFromDto({ id: 1, name: "Víkend", ownerName: "Petr", isShared: true });
  startAccount({ lists: [shared] }, [], (operation) =>
    operation === "CreateShoppingListItem" ? 503 : undefined,
  );
  listOperations.addItem("srv-1", { name: "Sůl", photos: ["p"] });
  await refreshFromServer();
  expect(photos()).toEqual({ "Víkend (jen moje)": [["p"]] });
});

it("go with a deleted item, whatever else has its name", () => {
  start([other]);
  listHubHandlers(addNotification)["item.deleted"]?.({ itemId: 10 });
  expect(photos()).toEqual({ Víkend: [], Chata: [null] });
});
