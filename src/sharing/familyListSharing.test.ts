import { expect, it, vi } from "vitest";
import { listOf, startWith, toast } from "../lists/testLists";
import { currentState } from "../state/appState";
import { api } from "../sync/api";
import { familyListSharing } from "./familyListSharing";

const { setSharedWithFamily, shareWithMyFamily, unshareFromFamilies } = familyListSharing;
const list = listOf("l", []);
const novaks = { id: 1, name: "Novákovi" };
const cottage = { id: 2, name: "Chata" };

it("rolls a failed change back without undoing the next one", async () => {
  startWith([list]);
  vi.spyOn(api, "post")
    .mockRejectedValueOnce(new Error("offline"))
    .mockResolvedValueOnce({ users: [{ userId: "u2", name: "Tomáš" }] });
  const changes = [novaks, cottage].map((family) => setSharedWithFamily(list, family, true));
  expect(currentState().lists[0]?.familyIds).toEqual([1]);
  expect(await Promise.all(changes)).toEqual([
    "Sdílení s rodinou se nepovedlo",
    "Seznam vidí Chata",
  ]);
  expect(currentState().lists[0]).toMatchObject({ familyIds: [2], isShared: true });
  expect(currentState().sharedUsers).toMatchObject([{ name: "Tomáš" }]);
});

it.each([
  [[], /^Nejdřív si založ rodinu/],
  [[novaks], /^Seznam vidí Novákovi$/],
  [[novaks, cottage], /^Máš víc rodin/],
  [null, /nepovedlo$/],
])("shares with the only family among %j", async (families, text) => {
  startWith([list]);
  vi.spyOn(api, "post").mockImplementation(async () =>
    families ? { families } : Promise.reject(new Error("offline")),
  );
  await shareWithMyFamily(list);
  expect(toast()).toMatch(text);
});

it.each([
  [{}, "Seznam vidíš zase jen ty"],
  [{ hasShareLink: true }, "Rodina seznam už nevidí"],
  [{ serverId: null }, "Seznam se ještě ukládá na server, zkus to za chvíli"],
])("unshares a list with %j", async (fields, text) => {
  const shared = { ...list, familyIds: [1], isShared: true, ...fields };
  startWith([shared]);
  vi.spyOn(api, "post").mockResolvedValue({ shoppingList: { familyIds: [], isShared: false } });
  expect(await unshareFromFamilies(shared)).toBe(text);
});
