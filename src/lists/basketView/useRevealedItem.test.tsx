import { createStore, Provider } from "jotai";
import { act, createRef } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { revealItemAtom } from "../revealItem";
import { listOf } from "../testLists";
import { useRevealedItem } from "./useRevealedItem";

const page = createRef<HTMLElement>();
const list = listOf("l", ["pečivo", "polévka", ["mrkev"]]);
const uncover = vi.fn();
let shown: string | null = null;

function Rows() {
  shown = useRevealedItem(list, page, uncover);
  return null;
}

it("briefly highlights the top-level row of a sub-item", () => {
  vi.useFakeTimers();
  const store = createStore();
  const root = createRoot(document.createElement("div"));
  act(() =>
    root.render(
      <Provider store={store}>
        <Rows />
      </Provider>,
    ),
  );
  const ask = (listId: string, itemId: string) =>
    act(() => store.set(revealItemAtom, { listId, itemId, at: 1 }));

  ask("another", "mrkev");
  expect(shown).toBeNull();
  expect(store.get(revealItemAtom)).not.toBeNull();

  ask("l", "mrkev");
  expect(shown).toBe("polévka");
  expect(uncover).toHaveBeenCalledExactlyOnceWith(list.items[1]);
  expect(store.get(revealItemAtom)).toBeNull();
  act(() => vi.advanceTimersByTime(1600));
  expect(shown).toBeNull();
  act(() => root.unmount());
  vi.useRealTimers();
});
