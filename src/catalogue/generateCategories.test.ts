/*
 * Tests seeding and generating categories against the real app store, with only the server calls
 * mocked. Each test fills the store through start, sets the replies it needs, runs a task and
 * reads the resulting categories back. Where a test sets no reply, the call fails, so the
 * fallbacks without a server are covered too.
 */
import { beforeEach, describe, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import { builtInCategories, defaultAppState } from "../state/defaultAppState";
import type { ItemCategory, ListItem, ShoppingList } from "../state/types";
import { deduplicateCategories, generateCategories } from "../sync/calls/aiAssist";
import {
  categoryTaskAtom,
  generateCategoriesFromLists,
  seedBasicCategories,
} from "./generateCategories";
import { categoryOperations, currentCategories } from "./useCategories";

// Vitest hoists this above the imports, so the code under test gets the mocked functions as well.
vi.mock("../sync/calls/aiAssist");
const deduplicate = vi.mocked(deduplicateCategories);
const generate = vi.mocked(generateCategories);

const own = (name: string): ItemCategory => ({ key: `c-${name}`, name });
const names = () => currentCategories().map(({ name }) => name);

/**
 * Replaces the whole app state, with one list holding the named items; nothing carries over from
 * the previous test. The casts allow items and a list with only the fields that matter here.
 */
function start(categories: ItemCategory[], itemNames: string[] = []) {
  const items = itemNames.map((name, id) => ({ id: String(id), name }) as ListItem);
  const list = { id: "l", name: "Nákup", items } as ShoppingList;
  appStore.set(appStateAtom, { ...defaultAppState, categories, lists: [list] });
}

// The store outlives a test, but the mocks are reset with their call counts and made to fail by
// default.
beforeEach(() => {
  deduplicate.mockReset().mockRejectedValue(new Error("offline"));
  generate.mockReset().mockRejectedValue(new Error("offline"));
});

describe("the basic categories", () => {
  // The built-in categories without the given keys, still in their own order.
  const lacking = (...keys: string[]) => builtInCategories.filter(({ key }) => !keys.includes(key));

  // The columns are the categories at the start, the server's reply and the names added; a null
  // reply leaves the call failing. In the last row, " OVOCE" is trimmed and matched regardless of
  // case, "ovoce" is by then present, and "Hory" isn't built in, so one category is added.
  it.each([
    ["nothing when all are there", builtInCategories, null, []],
    ["what is missing", lacking("maso", "ovoce"), null, ["Ovoce", "Maso & ryby"]],
    ["nothing of the same name", [...lacking("ovoce"), own("ovoce")], null, []],
    ["nothing that the server finds said", [own("Ovocíčko")], [], []],
    ["what the server lets through, once", [], [" OVOCE", "ovoce", "Hory"], ["Ovoce"]],
  ])("add %s", async (_, categories, reply, added) => {
    start(categories);
    // An empty array is truthy and so counts as a real reply, meaning that nothing is missing.
    if (reply) deduplicate.mockResolvedValue(reply);
    await seedBasicCategories();
    // New categories are expected at the end, so whatever follows the initial ones was added.
    expect(names().slice(categories.length)).toEqual(added);
  });
});

describe("categories for the items of the lists", () => {
  it("are new, each once, with an icon", async () => {
    start([own("Ovoce")], ["Kvásek", "Kvásek", "", "Jablka"]);
    // " ovoce " is known once trimmed, and the empty name is dropped. Both spellings of "Pečivo"
    // pass, because candidates are compared only with the stored categories and not with each
    // other.
    generate.mockResolvedValue([" ovoce ", "Pečivo", "pečivo", "", "Koření"]);
    await generateCategoriesFromLists();
    expect(generate).toHaveBeenCalledWith(["Kvásek", "Jablka"]);
    expect(deduplicate).toHaveBeenCalledWith(["Ovoce"], ["Pečivo", "pečivo", "Koření"]);
    // The deduplication fails here, so the candidates are used as they are. "Pečivo" is added
    // first, and the check before each addition then stops "pečivo".
    expect(names()).toEqual(["Ovoce", "Pečivo", "Koření"]);
    expect(currentCategories()[1]).toMatchObject({ iconName: "bread" });
  });

  it("leave alone what the user adds meanwhile", async () => {
    start([], ["Rohlík"]);
    generate.mockResolvedValue(["Pečivo"]);
    // Adds a category in the middle of the request, as a user might, and then lets all candidates
    // through. Only the second look at the stored categories prevents a duplicate.
    deduplicate.mockImplementation(async (_, candidates = []) => {
      categoryOperations.add(own("Pečivo"));
      return [...candidates];
    });
    await generateCategoriesFromLists();
    expect(names()).toEqual(["Pečivo"]);
  });

  it("need items with a name", async () => {
    start([], ["", ""]);
    await generateCategoriesFromLists();
    expect(generate).not.toHaveBeenCalled();
  });
});

it("runs one task at a time, and is free again after a failure", async () => {
  start([], ["Rohlík"]);
  // The first call marks the task as running before it first waits, so the second one already
  // finds it taken and does nothing.
  const running = [generateCategoriesFromLists(), generateCategoriesFromLists()];
  seedBasicCategories();
  // Still "generate": the seeding returned early without overwriting the running task.
  expect(appStore.get(categoryTaskAtom)).toBe("generate");
  await Promise.all(running);
  expect(generate).toHaveBeenCalledOnce();
  // The failed request ends in an empty proposal, and the task is cleared afterwards, so the next
  // one can start.
  expect(appStore.get(categoryTaskAtom)).toBeNull();
  expect(names()).toEqual([]);
});
