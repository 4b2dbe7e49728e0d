import { Provider } from "jotai";
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { searchOpenAtom } from "../../search/searchOpenAtom";
import { appStore } from "../../state/appState";
import { useSearchShortcut } from "./useSearchShortcut";

function Shortcut() {
  useSearchShortcut(true, false);
  return null;
}

it("toggles the search palette, except in text fields", () => {
  document.body.innerHTML = '<main></main><input><p contenteditable="true"></p><div></div>';
  const root = createRoot(document.querySelector("main") ?? document.body);
  act(() =>
    root.render(
      <Provider store={appStore}>
        <Shortcut />
      </Provider>,
    ),
  );
  const press = (selector: string, keys: KeyboardEventInit) => {
    const event = new KeyboardEvent("keydown", { bubbles: true, cancelable: true, ...keys });
    document.querySelector(selector)?.dispatchEvent(event);
    return appStore.get(searchOpenAtom);
  };
  const onError = vi.fn();
  addEventListener("error", onError);
  dispatchEvent(new Event("keydown"));
  expect(onError, "autofill's keydown has no key").not.toHaveBeenCalled();
  expect(press("input", { key: "k", ctrlKey: true })).toBe(false);
  expect(press("p", { key: "k", metaKey: true })).toBe(false);
  expect(press("div", { key: "k" })).toBe(false);
  expect(press("div", { key: "K", ctrlKey: true })).toBe(true);
  expect(press("div", { key: "k", metaKey: true })).toBe(false);
  act(() => root.unmount());
});
