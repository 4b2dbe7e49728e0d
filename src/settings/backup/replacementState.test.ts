import { expect, it } from "vitest";
import { defaultAppState } from "../../state/defaultAppState";
import type { AppState } from "../../state/types";
import { clearedState, restoredState } from "./replacementState";

const stateOf = (sub: string, fields: Partial<AppState> = {}): AppState => ({
  ...defaultAppState,
  auth: { mode: "logged", user: { sub, name: sub } },
  migrationDone: true,
  ...fields,
});

const items = [
  { id: "srv-5", serverId: 5, name: "srv-5" },
  { id: "srv-6", serverId: 6, name: "Mléko", parentId: "srv-5" },
];
const backup = stateOf("a", {
  auth: { mode: "logged", user: { sub: "a", name: "Stará", city: "Brno" } },
  activeListId: "srv-1",
  lists: [
    { id: "srv-1", serverId: 1, name: "Můj", items },
    { id: "srv-2", serverId: 2, name: "Cizí", sharedBy: "Tomáš", items: [] },
  ],
  stores: [{ id: "s1", serverId: 3, name: "Pekárna", photos: [] }],
});

it("restores the user's own backup as it is, under the current sign-in", () => {
  const restored = restoredState(backup, stateOf("a"));
  expect(restored).toMatchObject({
    lists: backup.lists,
    stores: backup.stores,
    migrationDone: true,
  });
  expect(restored.auth.user).toEqual({ sub: "a", name: "a", city: "Brno" });
});

it.each([stateOf("b"), defaultAppState])("never takes the sign-in from the file", (current) => {
  expect(restoredState(backup, current).auth).toEqual(current.auth);
});

it("keeps a device-only switch on and turns that domain into device-only copies", () => {
  const { prefs, lists, stores } = restoredState(
    backup,
    stateOf("a", { prefs: { localListsOnly: true } }),
  );
  expect(prefs.localListsOnly).toBe(true);
  expect(lists.map(({ name, serverId }) => [name, serverId])).toEqual([["Můj", undefined]]);
  expect(stores[0]?.serverId).toBe(3);
});

it("doesn't turn a device-only switch on again", () => {
  const file = { ...backup, prefs: { localListsOnly: true, animations: false } };
  expect(JSON.parse(JSON.stringify(restoredState(file, stateOf("a")).prefs))).toEqual({
    animations: false,
  });
});

it("prepares another account's own records for upload, under ids of their own", () => {
  const restored = restoredState(backup, stateOf("b"));
  const [list] = restored.lists;
  const [parent, child] = list?.items ?? [];
  expect(restored.lists).toHaveLength(1);
  expect(JSON.stringify(restored)).not.toMatch(/"serverId"|[iI]d":"srv-/);
  expect(restored).toMatchObject({ migrationDone: true, activeListId: list?.id });
  expect([parent?.name, child?.parentId]).toEqual(["srv-5", parent?.id]);
});

it("clears everything but the sign-in, with nothing left to upload", () => {
  const cleared = clearedState(backup);
  expect(cleared).toMatchObject({ lists: [], stores: [], migrationDone: true });
  expect(cleared.auth).toEqual({ mode: "logged", user: { sub: "a", name: "Stará" } });
  expect(clearedState({ ...backup, auth: { mode: "none", user: { name: "x" } } })).toBe(
    defaultAppState,
  );
});
