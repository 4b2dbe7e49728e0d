import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import type { ShoppingList } from "../state/types";
import { suggestListStyle } from "../sync/calls/aiAssist";
import { useAutoListStyle } from "./autoListStyle";

vi.mock("../sync/calls/aiAssist");
const asked = vi.mocked(suggestListStyle);

const items = ["Mléko", "Chléb", "Máslo"].map((name) => ({ id: name, name }));
const list = (fields: Partial<ShoppingList> = {}): ShoppingList => ({
  id: crypto.randomUUID(),
  name: "Nákup",
  emoji: "🧺",
  items,
  ...fields,
});

function Shell() {
  useAutoListStyle();
  return null;
}

const root = createRoot(document.createElement("div"));

function start(one: ShoppingList) {
  appStore.set(appStateAtom, { ...defaultAppState, lists: [one] });
  act(() => root.render(<Shell />));
}

const change = (patch: Partial<ShoppingList>) =>
  appStore.set(appStateAtom, (state) => ({
    ...state,
    lists: state.lists.map((one) => ({ ...one, ...patch })),
  }));

const styled = () => currentState().lists[0];

beforeEach(() => {
  vi.useFakeTimers();
  asked.mockReset().mockResolvedValue({ emoji: "🥛", color: "Modrá" });
});
afterEach(() => act(() => root.render(null)));

it("styles a list after five seconds without changes", async () => {
  start(list());
  await vi.advanceTimersByTimeAsync(4000);
  change({ items: [...items, { id: "x", name: "Sýr" }, { id: "y", name: "Víno", removedAt: 1 }] });
  await vi.advanceTimersByTimeAsync(4000);
  expect(asked).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1000);
  expect(styled()).toMatchObject({ emoji: "🥛", color: undefined });
  await vi.advanceTimersByTimeAsync(20_000);
  expect(asked).toHaveBeenCalledTimes(1);
  expect(asked.mock.lastCall?.[0]).toEqual(["Mléko", "Chléb", "Máslo", "Sýr"]);
});

it.each([
  ["the user's own style", { styleByUser: true }],
  ["a list that came from the server", { serverId: 7 }],
  ["two items", { items: items.slice(1) }],
])("leaves %s alone", async (_case, fields) => {
  start(list(fields));
  await vi.advanceTimersByTimeAsync(10_000);
  expect(asked).not.toHaveBeenCalled();
});

it("ignores a reply that arrives after the user has picked a style", async () => {
  let answer: (style: { emoji: string; color: null }) => void = () => {};
  asked.mockReturnValue(new Promise((resolve) => (answer = resolve)));
  start(list());
  await vi.advanceTimersByTimeAsync(5000);
  change({ emoji: "🎂" });
  answer({ emoji: "🥛", color: null });
  await vi.advanceTimersByTimeAsync(0);
  expect(styled()?.emoji).toBe("🎂");
});
