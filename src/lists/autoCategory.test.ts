import { beforeEach, expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../state/appState";
import type { StoredPrefs } from "../state/types";
import { suggestIcon, suggestItemCategory } from "../sync/calls/aiAssist";
import { listOperations } from "./listOperations";
import { listOf, queued, startWith, toast } from "./testLists";

vi.mock("../sync/calls/aiAssist");

const { addItem, setListLocked, updateItemCategory } = listOperations;
const state = () => appStore.get(appStateAtom);
const categories = () => state().lists[0]?.items.map(({ category }) => category);

/** Adds "mléko" and "sýr", and gives the function with which the server answers for both. */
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
    await vi.waitFor(() => answered);
    await new Promise((resolve) => setTimeout(resolve));
  };
}

beforeEach(() => {
  vi.mocked(suggestIcon).mockResolvedValue("🧀");
});

it("files a new item where the server sees it", async () => {
  await addTwo()("Mlecne");
  expect(categories()).toEqual(["mlecne", "mlecne"]);
  expect(vi.mocked(suggestItemCategory)).toHaveBeenCalledWith(
    "mléko",
    expect.arrayContaining(["mlecne"]),
  );
});

it("leaves alone what the user has filed, and says nothing of a locked list", async () => {
  const answer = addTwo();
  const [milk] = state().lists[0]?.items ?? [];
  updateItemCategory("l", milk?.id ?? "", "oslava");
  setListLocked("l", true);
  await answer("mlecne");
  expect(categories()).toEqual(["oslava", "ostatni"]);
  expect(toast()).toBeUndefined();
});

it("makes a new category once, and only if the user wants that", async () => {
  await addTwo()("sýry");
  expect(categories()).toEqual(["ostatni", "ostatni"]);

  await addTwo({ autoCreateCategories: true })("sýry");
  expect(categories()).toEqual(["sýry", "sýry"]);
  expect(state().categories.filter(({ key }) => key === "sýry")).toEqual([
    { key: "sýry", name: "Sýry", emoji: "🧀" },
  ]);
});

it("asks nothing when the caller knows the category, or nobody is signed in", () => {
  startWith([listOf("l", [])]);
  vi.mocked(suggestItemCategory).mockClear();
  addItem("l", { name: "mléko", category: "mlecne" });
  addItem("l", { name: "mléko" }, { autoCategory: false });
  startWith([listOf("l", [])], { auth: { mode: "none", user: null } });
  addItem("l", { name: "mléko" });
  expect(suggestItemCategory).not.toHaveBeenCalled();
  expect(queued()).toEqual([]);
});
