import { expect, it } from "vitest";
import { defaultAppState } from "../../state/defaultAppState";
import { seededStores } from "../../state/seededStores";
import type { Store } from "../../state/types";
import { fetchServerState, type ServerSnapshot } from "../snapshot";
import { startAccount, tree } from "../testAccount";
import { firstMerge } from "./firstMerge";

const seeds = seededStores();
const fetched = seeds.map((store, index) => ({
  ...store,
  id: `srv-${index}`,
  serverId: index + 1,
}));
const edited = seeds.map((store) => ({ ...store, notes: "U nádraží" }));

it.each<[string, Store[], Store[], number, number]>([
  ["are uploaded to an account without shops", seeds, [], 3, 3],
  ["give way to the shops of the account", seeds, fetched, 3, 0],
  ["stay once the user has changed them", edited, fetched, 6, 0],
])("the sample shops %s", (_name, local, stores, shown, uploaded) => {
  const merged = { ...defaultAppState, stores: [...stores, ...local] };
  const { state, ops } = firstMerge(merged, { stores } as ServerSnapshot, []);
  expect(state.stores).toHaveLength(shown);
  expect(ops).toHaveLength(uploaded);
});

it.each([
  ["uploads the avatar to an account that never had one", null, ["avatar"]],
  ["leaves a photo withdrawn that another device keeps to itself", { kind: "none" }, []],
])("%s", async (_case, avatar, uploaded) => {
  const photo = { kind: "photo", dataUrl: "data:image/jpeg;base64,AA" } as const;
  const auth = { mode: "logged", user: { sub: "u1", avatar: photo } } as const;
  startAccount({ auth }, [], (operation) => (operation === "GetMyAvatar" ? { avatar } : undefined));
  const { state, ops = [] } = firstMerge(tree(), await fetchServerState(), []);
  expect(ops.map(({ entity }) => entity)).toEqual(uploaded);
  expect(state.auth.user?.avatar).toBe(photo);
});
