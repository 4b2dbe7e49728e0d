/*
 * Checks that `repairRecipeRowIds` gives recipe rows distinct ids while sub-steps stay attached to
 * their parents.
 */
import { expect, it } from "vitest";
import { repairRecipeRowIds } from "./recipeRowIds";
import type { Recipe, RecipeStep } from "./types";

const recipe = (
  id: string,
  ingredientIds: string[],
  steps: Omit<RecipeStep, "text">[],
): Recipe => ({
  id,
  name: id,
  ingredients: ingredientIds.map((rowId) => ({ id: rowId, name: "Mouka", serverId: 0 })),
  steps: steps.map((step) => ({ ...step, text: "Zamíchat" })),
});

it("leaves rows alone that have ids of their own", () => {
  const recipes = [recipe("a", ["ri1"], [{ id: "rs1" }]), recipe("b", ["ri2"], [])];
  // The same array must come back, not an equal copy, when nothing needs repair.
  expect(repairRecipeRowIds(recipes)).toBe(recipes);
});

it("gives new ids to rows without one and to rows that repeat one", () => {
  // Only the first "same" keeps its id and server id. The empty id, the repeated one in the other
  // recipe and "srv-0" are replaced, and their `serverId` becomes null.
  const recipes = [recipe("a", ["same", ""], []), recipe("b", ["same", "srv-0"], [])];
  const ids = repairRecipeRowIds(recipes).flatMap(({ ingredients }) => ingredients);
  expect(ids[0]).toMatchObject({ id: "same", serverId: 0 });
  expect(ids.slice(1)).toEqual(
    Array(3).fill(expect.objectContaining({ id: expect.stringMatching(/^ri/), serverId: null })),
  );
  expect(new Set(ids.map(({ id }) => id)).size).toBe(4);
});

it("keeps sub-steps under their step when an ingredient has the same id", () => {
  // Ingredients and steps share one set of ids, so both "srv-7" and "srv-8" clash here. The first
  // step gets a new id, and the sub-step's `parentId` has to follow it.
  const steps = [
    { id: "srv-7" },
    { id: "srv-8", parentId: "srv-7" },
    { id: "rs3", parentId: null },
  ];
  const [repaired] = repairRecipeRowIds([recipe("a", ["srv-7", "srv-8"], steps)]);
  const [step, subStep, other] = repaired?.steps ?? [];
  expect(step?.id).toMatch(/^rs/);
  expect(subStep?.parentId).toBe(step?.id);
  expect(other).toMatchObject(steps[2] ?? {});
});

it("leaves sub-steps with the first of two steps that share an id", () => {
  // "rs1" is ambiguous as a parent: the first step keeps the id, so the sub-step's `parentId` must
  // stay as it is.
  const steps = [{ id: "rs1" }, { id: "rs1" }, { id: "rs2", parentId: "rs1" }];
  const [repaired] = repairRecipeRowIds([recipe("a", [], steps)]);
  expect(repaired?.steps[2]?.parentId).toBe("rs1");
});
