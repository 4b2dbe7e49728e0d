import { expect, it } from "vitest";
import { defaultAppState } from "../../state/defaultAppState";
import { seededStores } from "../../state/seededStores";
import type { Store } from "../../state/types";
import type { ServerSnapshot } from "../snapshot";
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
