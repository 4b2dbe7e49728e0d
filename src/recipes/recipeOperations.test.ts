/*
 * Runs the recipe operations against the real app store and checks what each leaves behind: the
 * state, the queued server changes and the toast. Most tests begin with start, which puts one
 * recipe "r" and the active list "nákup" in the store. Time is faked so that the undo period can
 * be skipped, and requests never finish, so the queue can be read at leisure. The groups cover
 * locking, rows and their undo, parsed recipes, and sending ingredients to a list.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { rowUndoMs } from "../lists/rows/undoableRemoval";
import { listOf, type Names, queued, startWith, toast } from "../lists/testLists";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { ingredientTree, stepTree } from "../state/recipeTrees";
import { toastAtom } from "../state/toast";
import type { AppState, Recipe } from "../state/types";
import { onStateChange } from "../state/useAppState";
import { syncQueueAtom } from "../sync/pendingChanges";
import { maintainRecipeRows, recipeOperations as recipes } from "./recipeOperations";

/**
 * Reads the store on each call, so it gives the recipe as the last operation left it.
 */
const recipe = () => currentState().recipes[0] as Recipe;
/**
 * Writes the ingredient tree as one line, with a dash for each level and a star for a tick: "a
 * -b*" is an open row with a ticked child.
 */
const outline = () =>
  ingredientTree
    .outline(recipe().ingredients)
    .map(({ name, depth, checked }) => `${"-".repeat(depth)}${name}${checked ? "*" : ""}`)
    .join(" ");
/**
 * Writes straight to the store, past the lock and the queue, to set up states that the operations
 * wouldn't produce themselves.
 */
const change = (fields: Partial<Recipe>) =>
  appStore.set(appStateAtom, { ...currentState(), recipes: [{ ...recipe(), ...fields }] });

/**
 * A nested array holds the children of the name before it, and a star marks a ticked row. The rest
 * is spread last, so a test can replace the list or leave it out.
 */
function start(names: Names, fields: Partial<Recipe> = {}, rest: Partial<AppState> = {}) {
  const ingredients = listOf("", names).items;
  const guláš = { id: "r", serverId: 9, name: "Guláš", ingredients, steps: [], ...fields };
  startWith([listOf("nákup", [])], { recipes: [guláš], activeListId: "nákup", ...rest });
}

beforeEach(() => {
  vi.useFakeTimers();
  // A promise that never settles keeps each request pending, so no reply can change the state or
  // the queue during a test.
  vi.stubGlobal("fetch", () => new Promise(() => {}));
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

describe("a locked recipe", () => {
  // Each case is one kind of change, and all must refuse in the same way. appendParsed reports a
  // refusal as null, so its case turns that into an ok value.
  it.each([
    ["update", () => recipes.updateRecipe("r", { name: "x" })],
    ["removal", () => recipes.removeRecipe("r")],
    ["folder", () => recipes.moveRecipeToFolder("r", null)],
    ["new row", () => recipes.addStep("r", { text: "x" })],
    ["row update", () => recipes.updateIngredient("r", "a", { name: "x" })],
    ["row removal", () => recipes.removeIngredient("r", "a")],
    ["row move", () => recipes.moveIngredient("r", "a", {})],
    ["append", () => ({ ok: recipes.appendParsed("r", { steps: ["x"] }) !== null })],
  ])("refuses: %s", (_, run) => {
    start(["a", "b"], { locked: true });
    const before = currentState();
    expect(run().ok).toBe(false);
    // A refusal must leave the state equal to the one before, queue nothing and say why.
    expect([currentState(), queued(), toast()]).toEqual([before, [], "Recept je zamčený"]);
  });

  // The lock guards the content of a recipe, not its ticks or its shares.
  it("takes ticks and family shares, and stays shared while a family is left", () => {
    start(["a"], { locked: true, familyIds: ["1"] });
    recipes.recordFamilyShare("r", 2, true);
    // The stored id is the text "1" and the one removed is the number 1, so they must be matched
    // as equal.
    recipes.recordFamilyShare("r", 1, false);
    expect(recipe()).toMatchObject({ familyIds: [2], isShared: true });
    recipes.recordFamilyShare("r", 2, false);
    recipes.toggleIngredient("r", "a");
    expect(recipe().isShared).toBe(false);
    // Recording a family share queues nothing; the tick is the one change sent.
    expect(queued()).toEqual(['update recipeIngredient a {"isChecked":true}']);
  });
});

it("clears the end of a reminder on the device, and keeps the flag for the server", () => {
  start([], { remindRepeatUntil: "2027-01-01" });
  // The flag is an instruction to the server. On the device it becomes a null date and must not be
  // stored with the recipe.
  recipes.updateRecipe("r", { clearRemindRepeatUntil: true });
  expect(recipe().remindRepeatUntil).toBeNull();
  expect(recipe()).not.toHaveProperty("clearRemindRepeatUntil");
  expect(queued()).toEqual(['update recipe r {"clearRemindRepeatUntil":true}']);
});

it.each([
  [null, 1, "delete recipe r"],
  ["Petr", 0, "delete recipeShare r"],
])("removes a recipe shared by %s", (sharedBy, trashed, op) => {
  // The shared recipe is locked too, which shows that the lock doesn't stop a user from leaving
  // it. It skips the trash and deletes the share, while an own recipe goes to the trash.
  start([], { sharedBy, locked: sharedBy !== null });
  recipes.removeRecipe("r");
  expect([currentState().recipes, currentState().recipeTrash.length, queued()]).toEqual([
    [],
    trashed,
    [op],
  ]);
});

// The order matters: if the reset came before the tick, the server would end with the step still
// ticked.
it("queues a reset behind the ticks of a recipe that is still to be created", () => {
  startWith([]);
  const id = recipes.createFromParsed({ steps: ["Vařit"] });
  recipes.toggleStep(id, recipe().steps[0]?.id ?? "");
  recipes.resetChecks(id);
  expect(recipe().steps[0]?.checked).toBe(false);
  expect(queued().at(-1)).toBe(`update recipeReset ${id} {}`);
});

describe("rows", () => {
  it("cascade ticks down and up, and a new child unticks its ancestors", () => {
    start(["a", ["b", ["c"]], "d"]);
    recipes.toggleIngredient("r", "c");
    // Ticking c completes b, its only parent, and then a, while d has no part in it.
    expect(outline()).toBe("a* -b* --c* d");
    recipes.addIngredient("r", { name: "e", parentId: "b" });
    // The new open row e makes b and a incomplete again, but c keeps its tick.
    expect(outline()).toBe("a -b --c* --e d");
    // The queued row names its parent both by client id and by server id, and takes the place
    // after c.
    expect(appStore.get(syncQueueAtom).at(-1)).toMatchObject({
      parentClientId: "r",
      parents: [{ clientId: "b", field: "parentIngredientId" }],
      payload: { recipeId: 9, parentIngredientId: 2, sortOrder: 1 },
    });
  });

  it("without a parent move among the top rows", () => {
    start(["a", "b", ["c"]]);
    // Taking b out directly leaves c with a parentId that matches no row.
    change({ ingredients: recipe().ingredients.filter(({ id }) => id !== "b") });
    // The orphan is treated as a top row, so it can be placed before a. The category given with
    // the move is stored too.
    recipes.moveIngredient("r", "c", { beforeId: "a", category: "maso" });
    expect(outline()).toBe("c a");
    expect(queued()).toContain('update recipeIngredient c {"category":"maso"}');
  });

  it("come back by undo, with nothing queued", () => {
    start(["a", ["b"], "c"]);
    recipes.removeIngredient("r", "a");
    // Removing a also hides its child b, though the toast names only the row that was tapped.
    expect([outline(), toast()]).toEqual(["c", "Smazáno: a"]);
    appStore.get(toastAtom)?.action?.onClick();
    // Goes well past the undo period, to prove that the undo has also called off the pending
    // deletion.
    vi.advanceTimersByTime(2 * rowUndoMs);
    expect([outline(), queued()]).toEqual(["a -b c", []]);
  });

  it("are deleted under the server id that arrived while they were hidden", () => {
    start([], {
      steps: [
        { id: "s", text: "x" },
        { id: "t", text: "y", parentId: "s" },
      ],
    });
    recipes.removeStep("r", "s");
    // The server id arrives after the removal, so the deletion must read the row again and not use
    // a copy from that moment.
    change({ steps: recipe().steps.map((step) => ({ ...step, serverId: 7 })) });
    appStore.set(toastAtom, null);
    vi.advanceTimersByTime(2 * rowUndoMs);
    expect(recipe().steps).toEqual([]);
    // There is one deletion for two rows: the child goes with its parent and gets no entry of its
    // own.
    expect(appStore.get(syncQueueAtom)).toMatchObject([{ type: "delete", serverId: 7 }]);
  });

  it("left hidden are swept, but not while another tab may still undo", () => {
    start(["a", ["b"], "c"]);
    // Rows a and b were hidden a minute ago, but c one second ago, so c may still be within the
    // undo period of another tab.
    const age = (id: string) => Date.now() - (id === "c" ? 1000 : 60_000);
    change({
      ingredients: recipe().ingredients.map((row) => ({ ...row, removedAt: age(row.id) })),
    });
    const stop = maintainRecipeRows();
    // The sweep deletes a at once, with b going along, and leaves c for later.
    expect(queued()).toEqual(["delete recipeIngredient a"]);
    // Once the period is over, c is swept as well, without another call.
    vi.advanceTimersByTime(2 * rowUndoMs);
    expect(recipe().ingredients).toEqual([]);

    // While the maintenance runs, a step with this unusable id gets a new one that begins with
    // "rs".
    change({ steps: [{ id: "srv-undefined", text: "x" }] });
    expect(recipe().steps[0]?.id).toMatch(/^rs/);
    stop();
  });
});

describe("a parsed recipe", () => {
  it("tolerates malformed fields", () => {
    startWith([]);
    // Servings of 60 are above maxServings and become null, and the text "45" is read as minutes.
    // Null and blank rows are dropped. A quantity of 0 gives way to the qty text, and 0.5 is
    // written with a decimal comma.
    recipes.createFromParsed({
      name: "  ",
      servings: 60,
      timeMinutes: "45",
      ingredients: [
        null,
        { name: " " },
        { name: "Mouka", quantity: "0.5", unit: "kg" },
        { name: "Sůl", quantity: 0, qty: "špetka" },
      ],
      steps: ["Mísit", "", { text: "Péct" }, null],
    });
    // The steps keep their positions from the input, so the blank one at index 1 leaves a gap
    // between 0 and 2.
    expect(recipe()).toMatchObject({
      name: "Nový recept",
      servings: null,
      time: "45 min",
      ingredients: [{ qty: "0,5 kg", category: "ostatni" }, { qty: "špetka" }],
      steps: [{ sortOrder: 0 }, { sortOrder: 2 }],
    });
    // One entry for the recipe, two for its ingredients and two for its steps.
    expect(queued()).toHaveLength(5);
  });

  it("is appended after the last row, also when deletions left gaps", () => {
    // The orders are 3, 4 and 5. Numbering the new steps from the row count, 3, would put them
    // among the old ones instead of after 5.
    start([], { steps: [3, 4, 5].map((n) => ({ id: `s${n}`, text: `${n}`, sortOrder: n })) });
    const added = recipes.appendParsed("r", { steps: ["a", "b"], ingredients: null });
    // A null list counts as empty, not as a failure.
    expect(added).toEqual({ ingredients: 0, steps: 2 });
    expect(stepTree.children(recipe().steps).map(({ text }) => text)).toEqual([..."345ab"]);
  });
});

describe("sending to a list", () => {
  it("adds the scaled top rows in their order and counts a use, in one write", () => {
    // Row b is a child and c is ticked: b must not be sent, and c must arrive unticked.
    start(["a", ["b"], "c*"]);
    recipes.updateIngredient("r", "a", { qty: "2 vejce" });
    // A move without a target puts a last, so the list must receive c first.
    recipes.moveIngredient("r", "a", {});
    const written = vi.fn();
    const stop = onStateChange(written);
    // Forgets calls made while subscribing, so that just the sending is counted.
    written.mockClear();
    // The recipe states no servings, so 4 are assumed. Asking for 8 doubles "2 vejce" to "4
    // vejce", and the count of 2 covers the top rows c and a.
    expect(recipes.addAllToActive(recipe(), 8)).toEqual({ ok: true, count: 2 });
    stop();
    // The items and the use count must arrive in the same write, so no listener sees one without
    // the other.
    expect(written).toHaveBeenCalledOnce();
    expect(currentState().lists[0]?.items).toMatchObject([
      { name: "c", checked: false },
      { qty: "4 vejce" },
    ]);
    expect(currentState().level.recipeUses).toBe(1);
  });

  // The cases are a locked list, no list at all, and a recipe without ingredients. Each has its
  // own text.
  it.each([
    ["Košík je zamčený", ["a"], [listOf("nákup", [], { locked: true })]],
    ["Nejdřív si založ košík", ["a"], []],
    ["Recept nemá žádné ingredience", [], [listOf("nákup", [])]],
  ])("is refused with %s and counts no use", (text, names, lists) => {
    start(names, {}, { lists });
    expect(recipes.addAllToActive(recipe()).ok).toBe(false);
    // A refused sending must not raise the use count, which would otherwise grow with each failed
    // tap.
    expect([toast(), currentState().level.recipeUses]).toEqual([text, 0]);
  });
});
