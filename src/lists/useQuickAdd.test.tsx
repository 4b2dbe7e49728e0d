import { act } from "react";
import { createRoot, type Root } from "react-dom/client";
import { afterEach, expect, it, vi } from "vitest";
import { appStore } from "../state/appState";
import { showToast, toastAtom } from "../state/toast";
import { listOperations } from "./listOperations";
import { type ParsedLine, QuickAddParser } from "./quickAddParser";
import { listOf, namesOf, startWith } from "./testLists";
import { useQuickAdd } from "./useQuickAdd";

function AddButton({ parentId }: { parentId?: string }) {
  const { add } = useQuickAdd("l", parentId);
  return <button type="button" onClick={() => add("mléko a chléb")} />;
}

/** Types a line into list "l", or under its item. The returned function answers for the parser. */
function typeLine(parentId?: string) {
  startWith([listOf("l", parentId ? [parentId] : [])]);
  let answer = (_: ParsedLine) => {};
  const reply = new Promise<ParsedLine>((resolve) => {
    answer = resolve;
  });
  const host = document.createElement("div");
  root = createRoot(host);
  act(() =>
    root?.render(
      <QuickAddParser value={() => reply}>
        <AddButton parentId={parentId} />
      </QuickAddParser>,
    ),
  );
  act(() => host.querySelector("button")?.click());
  return () => act(async () => answer({ items: [{ name: "mléko" }, { name: "chléb" }] }));
}

let root: Root | undefined;
afterEach(() => act(() => root?.unmount()));

it.each([
  ["pagehide", "a browser", ["mléko a chléb"]],
  ["visibilitychange", "the Android app", ["mléko a chléb"]],
  ["visibilitychange", "a browser", ["mléko", "chléb"]],
])("keeps a line on %s in %s while the parser is pending", async (event, platform, names) => {
  vi.stubGlobal("Capacitor", { isNativePlatform: () => platform === "the Android app" });
  const answer = typeLine();
  act(() => void (event === "pagehide" ? window : document).dispatchEvent(new Event(event)));
  await answer();
  expect(namesOf("l")).toEqual(names);
});

it("names the line that a list locked in the meantime refuses, after an undo", async () => {
  const answer = typeLine();
  listOperations.setListLocked("l", true);
  showToast("Smazáno: máslo", { action: { label: "Vrátit", onClick() {} } });
  await answer();
  for (const text of ["Smazáno: máslo", "Košík je zamčený", 'Nepřidáno: „mléko a chléb"']) {
    expect(appStore.get(toastAtom)?.text).toBe(text);
    appStore.set(toastAtom, null);
  }
});

it("doesn't add a sub-item to the list when its item has been deleted in the meantime", async () => {
  const answer = typeLine("koláč");
  listOperations.removeItems("l", ["koláč"]);
  await answer();
  expect(namesOf("l")).toEqual([]);
  expect(appStore.get(toastAtom)?.text).toBe('Nepřidáno: „mléko a chléb"');
});
