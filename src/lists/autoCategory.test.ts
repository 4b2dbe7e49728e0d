import { beforeEach, expect, it, vi } from "vitest";
import { currentState } from "../state/appState";
import type { StoredPrefs } from "../state/types";
import { suggestIcon, suggestItemCategory } from "../sync/calls/aiAssist";
import { listOperations } from "./listOperations";
import { listOf, queued, startWith, toast } from "./testLists";

vi.mock("../sync/calls/aiAssist");

const { addItem, setListLocked, updateItemCategory } = listOperations;
const categories = () => currentState().lists[0]?.items.map(({ category }) => category);

/** Adds "mléko" and "sýr". Returns a function that resolves both suggestions. */
function addTwo(prefs: StoredPrefs = {}): (category: string | null) => Promise<void> {
  let answer = (_category: string | null) => {};
  const answered = new Promise<string | null>((resolve) => {
    answer = resolve;
  });
  vi.mocked(suggestItemCategory).mockReturnValue(answered);
  startWith([listOf("l", [])], { prefs });
  for (const name of ["mléko", "sýr"]) addItem("l", { name });
  return async (category) => {
    answer(category);
    await vi.dynamicImportSettled();
    await new Promise((resolve) => setTimeout(resolve));
  };
}

beforeEach(() => {
  vi.mocked(suggestIcon).mockResolvedValue("🧀");
});

it("moves a new item to the suggested category", async () => {
  await addTwo()("Mlecne");
  expect(categories()).toEqual(["mlecne", "mlecne"]);
  expect(vi.mocked(suggestItemCategory)).toHaveBeenCalledWith(
    "mléko",
    expect.arrayContaining(["mlecne"]),
  );
});

it("keeps a category that the user has set, and stays silent on a locked list", async () => {
  const answer = addTwo();
  const [milk] = currentState().lists[0]?.items ?? [];
  updateItemCategory("l", milk?.id ?? "", "oslava");
  setListLocked("l", true);
  await answer("mlecne");
  expect(categories()).toEqual(["oslava", "ostatni"]);
  expect(toast()).toBeUndefined();
});

it("creates a new category once, and only if the preference allows it", async () => {
  await addTwo()("sýry");
  expect(categories()).toEqual(["ostatni", "ostatni"]);

  await addTwo({ autoCreateCategories: true })("sýry");
  expect(categories()).toEqual(["sýry", "sýry"]);
  expect(currentState().categories.filter(({ key }) => key === "sýry")).toEqual([
    { key: "sýry", name: "Sýry", emoji: "🧀" },
  ]);
});

it("sends no request when the category is given or the user is signed out", async () => {
  startWith([listOf("l", [])]);
  vi.mocked(suggestItemCategory).mockClear();
  addItem("l", { name: "mléko", category: "mlecne" });
  addItem("l", { name: "mléko" }, { autoCategory: false });
  startWith([listOf("l", [])], { auth: { mode: "none", user: null } });
  addItem("l", { name: "mléko" });
  await vi.dynamicImportSettled();
  expect(suggestItemCategory).not.toHaveBeenCalled();
  expect(queued()).toEqual([]);
});
