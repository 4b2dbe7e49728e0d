import { expect, it, vi } from "vitest";
import { appStateAtom, currentState } from "../state/appState";
import { followStorage } from "../state/followStorage";
import { appStateKey } from "../state/storageKeys";
import { fillLocalStorage } from "../state/testStorage";
import { listOperations } from "./listOperations";
import { dropOldHistory } from "./removedItems";
import { listOf, startWith, toast } from "./testLists";

const day = 86_400_000;

it("forgets old removed items before a full localStorage refuses changes, and then tells the user", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockReturnValue();
  const removal = (daysAgo: number) => ({
    id: `rm-${daysAgo}`,
    removedAt: Date.now() - daysAgo * day,
    rootId: "i",
    items: [{ id: "i", name: "Mléko ".repeat(10) }],
  });
  const removedItems = Array.from({ length: 100 }, (_, week) => removal(week * 7));
  startWith([listOf("l", [], { removedItems })]);
  const room = JSON.stringify(currentState()).length;
  fillLocalStorage((_, text) => text.length > room);
  followStorage(dropOldHistory, appStateAtom);

  const add = async (name: string) => {
    listOperations.addItem("l", { name }, { autoCategory: false });
    await vi.runOnlyPendingTimersAsync();
    return localStorage.getItem(appStateKey)?.includes(name);
  };
  expect(await add("Chléb")).toBe(true);
  expect(currentState().lists[0]?.removedItems).toEqual(removedItems.slice(0, 5));
  expect(toast()).toBeUndefined();

  expect(await add("x".repeat(room))).toBe(false);
  expect(toast()).toMatch("Úložiště zařízení je plné");
});
