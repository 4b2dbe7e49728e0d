import { act, type ReactNode } from "react";
import { createRoot, type Root } from "react-dom/client";
import { afterEach, beforeEach, expect, it } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import { updateListOrBasket } from "../state/listModel/listRecords";
import type { ListItem, ShoppingList } from "../state/types";
import { useItem, useLists } from "./useLists";

const list = (id: string, ...items: ListItem[]): ShoppingList => ({ id, name: id, items });
const item = (id: string, checked = false): ListItem => ({ id, name: id, checked });

let root: Root;
let rendered: (string | undefined)[];

beforeEach(() => {
  appStore.sub(appStateAtom, () => {});
  const lists = [list("a", item("milk")), list("b", item("bread"))];
  appStore.set(appStateAtom, { ...defaultAppState, lists, activeListId: "a" });
  root = createRoot(document.createElement("div"));
  rendered = [];
});

afterEach(() => act(() => root.unmount()));

const render = (node: ReactNode) => act(() => root.render(node));

function changeList(id: string, patch: Partial<ShoppingList>) {
  act(() =>
    appStore.set(appStateAtom, (state) =>
      updateListOrBasket(state, id, (found) => ({ ...found, ...patch })),
    ),
  );
}

function ActiveList() {
  const { activeList } = useLists();
  rendered.push(activeList?.name);
  return null;
}

function Milk() {
  rendered.push(useItem("a", "milk")?.name);
  return null;
}

it("re-renders a component of one item only for that item", () => {
  render(<Milk />);
  changeList("b", { name: "B" });
  changeList("a", { name: "A" });
  expect(rendered).toEqual(["milk"]);
  changeList("a", { items: [item("milk", true)] });
  expect(rendered).toEqual(["milk", "milk"]);
});

it("moves on from a finished active list", () => {
  render(<ActiveList />);
  changeList("a", { items: [item("milk", true)] });
  expect(rendered.at(-1)).toBe("b");
});

it("keeps a finished list active when finished lists stay in their place", () => {
  appStore.set(appStateAtom, (state) => ({ ...state, prefs: { doneCarts: "keep" } }));
  changeList("a", { items: [item("milk", true)] });
  render(<ActiveList />);
  expect(rendered.at(-1)).toBe("a");
});
