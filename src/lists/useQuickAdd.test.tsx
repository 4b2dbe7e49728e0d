import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, expect, it, vi } from "vitest";
import { type ParsedLine, QuickAddParser } from "./quickAddParser";
import { listOf, namesOf, startWith } from "./testLists";
import { useQuickAdd } from "./useQuickAdd";

function AddButton() {
  const { add } = useQuickAdd("l");
  return <button type="button" onClick={() => add("mléko a chléb")} />;
}

afterEach(() => vi.unstubAllGlobals());

it.each([
  ["pagehide", "a browser", ["mléko a chléb"]],
  ["visibilitychange", "the Android app", ["mléko a chléb"]],
  ["visibilitychange", "a browser", ["mléko", "chléb"]],
])("keeps a line on %s in %s while the parser is pending", async (event, platform, names) => {
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
  vi.stubGlobal("Capacitor", { isNativePlatform: () => platform === "the Android app" });
  startWith([listOf("l", [])]);
  let answer = (_: ParsedLine) => {};
  const reply = new Promise<ParsedLine>((resolve) => {
    answer = resolve;
  });
  const host = document.createElement("div");
  const root = createRoot(host);
  act(() =>
    root.render(
      <QuickAddParser value={() => reply}>
        <AddButton />
      </QuickAddParser>,
    ),
  );

  act(() => host.querySelector("button")?.click());
  act(() => void (event === "pagehide" ? window : document).dispatchEvent(new Event(event)));
  await act(async () => answer({ items: [{ name: "mléko" }, { name: "chléb" }] }));
  expect(namesOf("l")).toEqual(names);
  act(() => root.unmount());
});
