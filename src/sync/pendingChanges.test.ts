import { beforeEach, describe, expect, it } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import type { AuthMode, StoredPrefs } from "../state/types";
import { clientToServerAtom, queueOps, shouldQueueOp, syncQueueAtom } from "./pendingChanges";
import { makeSyncOp } from "./syncOp";

const account = (mode: AuthMode, prefs: StoredPrefs = {}) => ({
  ...defaultAppState,
  auth: { mode, user: null },
  prefs,
});

it.each([
  ["logged", {}, "item", "update", true],
  ["none", {}, "item", "update", false],
  ["preview", {}, "item", "delete", false],
  ["logged", { localListsOnly: true }, "listOrder", "update", false],
  ["logged", { localListsOnly: true }, "list", "delete", true],
  ["logged", { localListsOnly: true }, "budget", "update", true],
] as const)(
  "an account %j with %j queues the %s's %s: %s",
  (mode, prefs, entity, type, allowed) => {
    expect(shouldQueueOp(account(mode, prefs), entity, { type })).toBe(allowed);
  },
);

describe("queued operations", () => {
  beforeEach(() => {
    appStore.set(appStateAtom, account("logged"));
    appStore.set(syncQueueAtom, []);
    appStore.set(clientToServerAtom, {});
  });

  const basketCreate = () => makeSyncOp({ type: "create", entity: "list", clientId: "basket" });

  it("create the main basket once", () => {
    queueOps([basketCreate(), basketCreate()]);
    queueOps([basketCreate()]);
    expect(appStore.get(syncQueueAtom)).toHaveLength(1);
  });

  it("take a server id that the tree doesn't know yet", () => {
    appStore.set(clientToServerAtom, { milk: 7 });
    queueOps([makeSyncOp({ type: "update", entity: "item", clientId: "milk" })]);
    expect(appStore.get(syncQueueAtom)[0]?.serverId).toBe(7);
  });
});
