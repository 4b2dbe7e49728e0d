import { expect, it } from "vitest";
import { serverCallOf } from "./serverCalls";
import { makeSingletonOp, makeSyncOp } from "./syncOp";

const milk = { clientId: "milk", serverId: 7, payload: { name: "Mléko" } };

it.each([
  [
    makeSyncOp({ type: "create", entity: "item", ...milk }),
    "shopping-list-items/CreateShoppingListItem",
    { model: milk.payload },
  ],
  [
    makeSyncOp({ type: "update", entity: "recipeIngredient", ...milk }),
    "recipe-ingredients/UpdateRecipeIngredient",
    { id: 7, model: milk.payload },
  ],
  [
    makeSyncOp({ type: "delete", entity: "mapPlace", ...milk }),
    "map-places/DeleteMapPlace",
    { id: 7 },
  ],
  [
    makeSyncOp({ type: "update", entity: "listFolder", serverId: 7 }),
    "shopping-lists/MoveShoppingListToFolder",
    { shoppingListId: 7, folderId: null },
  ],
  [
    makeSingletonOp("budget", "upsert", { limit: 5000 }),
    "budgets/UpsertBudget",
    { model: { action: "upsert", limit: 5000 } },
  ],
  [
    makeSingletonOp("cycleSettings", "upsert", { isEnabled: true }),
    "menstrual-cycles/UpsertMenstrualCycleSettings",
    { model: { isEnabled: true } },
  ],
])("sends %o to %s", (op, operation, body) => {
  expect(serverCallOf(op)).toMatchObject({ path: `/api/${operation}`, body });
});

it.each([
  [makeSingletonOp("gender", "burn"), "Neznámá akce burn pro gender"],
  [makeSyncOp({ type: "move" as "update", entity: "item", ...milk }), "Neznámý typ: move"],
])("refuses an operation of a newer version", (op, message) => {
  expect(() => serverCallOf(op)).toThrow(message);
});
