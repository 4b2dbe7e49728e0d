import { expect, it } from "vitest";
import { defaultAppState } from "../state/defaultAppState";
import { addRecord, removeRecord, updateRecord } from "./entityRecords";

it("changes the records of a kind and queues payloads with the server's field names", () => {
  const added = addRecord(defaultAppState, "store", { name: "Trh", serverId: 9 });
  expect(added.state.stores.at(-1)).toMatchObject({ id: added.id, name: "Trh", open: true });

  const changed = updateRecord(added.state, "store", added.id, { fav: true, web: "trh.cz" });
  expect(changed.state.stores.at(-1)).toMatchObject({ name: "Trh", fav: true });
  expect(changed.state.stores[0]).toBe(defaultAppState.stores[0]);
  expect(changed.ops).toMatchObject([
    { type: "update", serverId: 9, payload: { isFavorite: true, website: "trh.cz" } },
  ]);

  const removed = removeRecord(changed.state, "store", added.id);
  expect(removed.state.stores).toEqual(defaultAppState.stores);
  expect(removed.ops).toMatchObject([{ type: "delete", clientId: added.id, serverId: 9 }]);
  expect(updateRecord(removed.state, "store", added.id, {}).ops).toBeUndefined();
});
