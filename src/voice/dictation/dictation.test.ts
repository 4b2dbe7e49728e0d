import { beforeEach, describe, expect, it, vi } from "vitest";
import { listOperations } from "../../lists/listOperations";
import { listOf, startWith, toast } from "../../lists/testLists";
import { appStore, currentState } from "../../state/appState";
import type { ParsedCartItem } from "../../state/dictationPreview";
import { defaultNewListName } from "../../state/listConstants";
import { liveItems } from "../../state/listModel/itemTree";
import { toastAtom } from "../../state/toast";
import type { AppState, ListItem, ShoppingList } from "../../state/types";
import { onStateChange } from "../../state/useAppState";
import { api } from "../../sync/api";
import { dictationQueueAtom, queueDictation } from "./dictationQueue";
import { scaleDishItems } from "./dishes";
import { holdPreviews } from "./previews";
import { type DictationContext, isRecipeDictation } from "./processDictationJob";
import {
  clearResultLine,
  dictationSummaryText,
  registerVoiceButton,
  resultLineAtom,
} from "./resultLine";

const post = vi.fn<typeof api.post>();
const line = () => appStore.get(resultLineAtom)?.text;
const rows = () =>
  liveItems(currentState().lists[0]?.items).map(({ name, qty, price, category, checked }) =>
    [name, qty, price && `${price} Kč`, category, checked && "✓"].filter(Boolean).join(" "),
  );

function startWithItems(
  items: Partial<ListItem>[],
  list: Partial<ShoppingList> = {},
  rest?: Partial<AppState>,
) {
  const rows = items.map((item, at) => ({ id: `i${at}`, name: "Mléko", sortOrder: at, ...item }));
  startWith([listOf("l", [], { items: rows, ...list })], rest);
}

type Target = Pick<DictationContext, "targetListId" | "batch">;
const listL: Target = { targetListId: "l", batch: { listId: null } };

/** Dictates into the list "l"; the server answers with `reply`. */
function dictate(reply: unknown, target = listL): Promise<void> {
  post.mockImplementationOnce(async () => reply);
  const recorded = Promise.resolve({ deviceText: "text", audio: null, audioIssue: null });
  const place = { inRecipe: false, recipeDetailId: null, inMap: false, appControl: false };
  return queueDictation(recorded, { ...place, ...target }, 1);
}

beforeEach(() => {
  vi.spyOn(api, "post").mockImplementation(post.mockReset());
  clearResultLine();
  return registerVoiceButton();
});

describe("a dictation into a list", () => {
  const milk = { qty: "0,5 l", category: "napoje" };
  const onion = (quantity: number, unit: string, dish: string) =>
    ({ name: "Cibule", quantity, unit, dish, category: "zelenina" }) satisfies ParsedCartItem;

  it.each<[string, Partial<ListItem>[], ParsedCartItem[], string[], string]>([
    [
      "keeps what was not said",
      [milk],
      [{ name: "mléko", category: "unknown" }],
      ["Mléko 0,5 l napoje"],
      '✓ „Mléko" v košíku už je',
    ],
    [
      "compares quantities as numbers",
      [milk],
      [{ name: "Mléko", quantity: "0.5", unit: "l" }],
      ["Mléko 0,5 l napoje"],
      '✓ „Mléko" v košíku už je',
    ],
    [
      "prefers an open item, and takes the later of two mentions",
      [{ checked: true }, milk],
      [1, 2].map((quantity) => ({ name: "Mléko", quantity, category: "Mléčné výrobky" })),
      ["Mléko ✓", "Mléko 2 mlecne"],
      "✓ Hotovo · upravena 1 položka",
    ],
    [
      "keeps an amount that the later mention leaves out",
      [],
      [{ name: "rohlíky", quantity: 6, unit: "ks" }, { name: "Mléko" }, { name: "rohlíky" }],
      ["Rohlíky 6 ks neprirazeno", "Mléko neprirazeno"],
      "✓ Hotovo · přidáno 2 položky",
    ],
    [
      "unticks an item that was bought before, and takes prices",
      [{ checked: true }],
      [
        { name: "Mléko", price: 25 },
        { name: " " },
        { name: "chléb", quantity: 0, unit: "ks", price: 42 },
      ],
      ["Mléko 25 Kč", "Chléb 42 Kč neprirazeno"],
      "✓ Hotovo · přidáno 1 položka, upravena 1 položka",
    ],
    [
      "adds up the needs of different dishes where the units agree",
      [],
      [onion(3, "ks", "Guláš"), onion(1, "ks", "Rizoto"), onion(200, "g", "Lečo")],
      ["Cibule 4 ks zelenina", "Cibule 200 g zelenina"],
      "✓ Hotovo · přidáno 2 položky",
    ],
  ])("%s", async (_, before, items, after, text) => {
    startWithItems(before);
    await dictate({ items });
    expect(rows()).toEqual(after);
    expect(line()).toBe(text);
  });

  it("writes 50 items at once", async () => {
    startWithItems([]);
    const onWrite = vi.fn();
    const stop = onStateChange(onWrite);
    const items = Array.from({ length: 50 }, (_, at) => ({ name: `x${at}`, category: "ovoce" }));
    await dictate({ items });
    stop();
    expect(rows()).toHaveLength(50);
    expect(onWrite).toHaveBeenCalledOnce();
  });

  it("adds no result line to the toast of a removal or of a locked list", async () => {
    startWithItems([{ checked: true }, milk]);
    await dictate({ removed: ["mléko"] });
    expect([rows(), toast(), line()]).toEqual([["Mléko ✓"], "Smazáno: Mléko", undefined]);

    startWithItems([milk], { locked: true });
    await dictate({ items: [{ name: "Mléko", quantity: 3 }] });
    expect([toast(), line()]).toEqual(["Košík je zamčený", undefined]);
  });

  it("offers one undo for all that it removed, and lets it stand before other toasts", async () => {
    startWithItems([milk, { name: "Chléb" }, { name: "Sůl" }]);
    // The next recording occupies the bubble, so the result is a toast.
    const endRecording = holdPreviews();
    await dictate({ removed: ["chléb", "mléko"], items: [{ name: "Pivo" }] });
    endRecording();
    expect([rows(), toast()]).toEqual([["Sůl", "Pivo neprirazeno"], "Smazáno: Chléb, Mléko"]);
    const undo = appStore.get(toastAtom)?.action;
    appStore.set(toastAtom, null);
    expect(toast()).toBe("✓ Hotovo · přidáno 1 položka");
    undo?.onClick();
    expect(rows()).toEqual(["Mléko 0,5 l napoje", "Chléb", "Sůl", "Pivo neprirazeno"]);
  });

  it("reports an empty reply, and a list that has vanished", async () => {
    startWith([]);
    await dictate(null);
    expect(line()).toMatch(/^🤷 Z diktátu jsem nic nevyčetl/);
    await dictate({ items: [{ name: "Mléko" }] });
    expect(line()).toBe("⚠️ Nepodařilo se připravit košík pro položky.");
  });

  it("makes another new list when the one of its batch was deleted", async () => {
    startWith([]);
    const target: Target = { targetListId: null, batch: { listId: null } };
    await dictate({ items: [{ name: "Mléko" }] }, target);
    await dictate({ items: [{ name: "Chléb" }] }, target);
    expect(rows()).toEqual(["Mléko neprirazeno", "Chléb neprirazeno"]);
    listOperations.removeList(currentState().lists[0]?.id ?? "");
    await dictate({ items: [{ name: "Sůl" }] }, target);
    expect(rows()).toEqual(["Sůl neprirazeno"]);
  });

  it("creates an unknown category once, if the user allows it", async () => {
    startWithItems([], {}, { prefs: { autoCreateCategories: true } });
    await dictate({ items: ["a", "b"].map((name) => ({ name, category: "železářství" })) });
    const created = currentState().categories.filter(({ name }) => name === "Železářství");
    expect(rows()).toEqual([`A ${created[0]?.key}`, `B ${created[0]?.key}`]);
    expect(created).toHaveLength(1);
  });

  it("does not overwrite a name that the user gave while one was being suggested", async () => {
    startWithItems([{}, {}], { name: defaultNewListName });
    const dictated = dictate({ items: [{ name: "Chléb" }] });
    post.mockImplementationOnce(async () => {
      listOperations.renameList("l", "Chata");
      return { name: "Snídaně" };
    });
    await dictated;
    await new Promise((resolve) => setTimeout(resolve));
    expect(post).toHaveBeenCalledTimes(2);
    expect(currentState().lists[0]?.name).toBe("Chata");
  });

  it("is dropped when another user signs in meanwhile", async () => {
    vi.spyOn(console, "warn").mockImplementationOnce(() => {});
    startWithItems([]);
    let answer = (_: unknown) => {};
    const dictated = dictate(
      new Promise((resolve) => {
        answer = resolve;
      }),
    );
    await vi.waitFor(() => expect(post).toHaveBeenCalled());
    startWithItems([], {}, { auth: { mode: "logged", user: { sub: "other" } } });
    answer({ items: [{ name: "Mléko" }] });
    await dictated;
    expect([rows(), line(), appStore.get(dictationQueueAtom).jobs]).toEqual([[], undefined, []]);
  });
});

it.each<[ParsedCartItem["quantity"], string, number, ParsedCartItem["quantity"]]>([
  [200, "g", 3, 300],
  [1, "ks", 1, 1],
  [0.5, "kg", 1, 0.25],
  ["0,2", "l", 3, 0.3],
  ["2-3", "ks", 4, "2-3"],
  [2, "-3 ks", 4, 2],
  ["1/2", "l", 4, 1],
])("scales %s %s from 2 to %i servings", (quantity, unit, servings, scaled) => {
  const group = { dish: "", baseServings: 2, items: [{ name: "", quantity, unit }] };
  expect(scaleDishItems(group, servings)[0]?.quantity).toBe(scaled);
});

it.each([
  ["Založ recept na palačinky", true],
  ["nový receptář", true],
  ["receptář", false],
])("%j asks for a recipe: %s", (text, expected) => expect(isRecipeDictation(text)).toBe(expected));

it.each([
  [3, "✓ 3 položky v košíku už jsou"],
  [6, "✓ 6 položek v košíku už je"],
])("summarizes %i unchanged items", (count, text) => {
  expect(dictationSummaryText({ added: 0, updated: 0, unchanged: Array(count).fill("") })).toBe(
    text,
  );
});
