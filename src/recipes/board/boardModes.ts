import { categoryOf } from "../../state/listModel/categoryLevels";
import { recipeOperations } from "../recipeOperations";
import type { BoardRow } from "./rowGroups";

/** What differs between the board of the ingredients and that of the steps. */
export const boardModes = {
  ingredients: {
    kind: "ingredient",
    empty: { emoji: "🥕", title: "Žádné ingredience", hint: "Přidej surovinu tlačítkem ＋" },
    subRowLabel: "Podpoložka",
    toggle: recipeOperations.toggleIngredient,
    remove: recipeOperations.removeIngredient,
    move: recipeOperations.moveIngredient,
    addUnder: (recipeId: string, parent: BoardRow, name: string) =>
      recipeOperations.addIngredient(recipeId, {
        name,
        parentId: parent.id,
        category: categoryOf(parent),
      }),
  },
  steps: {
    kind: "step",
    empty: { emoji: "📝", title: "Žádný postup", hint: "Přidej krok tlačítkem ＋" },
    subRowLabel: "Podkrok",
    toggle: recipeOperations.toggleStep,
    remove: recipeOperations.removeStep,
    move: recipeOperations.moveStep,
    addUnder: (recipeId: string, parent: BoardRow, text: string) =>
      recipeOperations.addStep(recipeId, { text, parentId: parent.id }),
  },
};
