import { saveFile } from "../../native/saveFile";
import type { MealType, Recipe, ShoppingList } from "../../state/types";
import { toLocalDateInput } from "../../utils/localTime";
import type { CategoryMap } from "../rules/cartSort";
import { csvFileName } from "./csv";
import { listCsv, listPage, recipeCsv, recipePage } from "./exportTexts";
import { printPage } from "./printPage";

const today = () => toLocalDateInput(new Date());

/** False when the user dismissed the share sheet. */
const saveCsv = (name: string, text: string) => saveFile(name, text, "text/csv;charset=utf-8");

export function exportListCsv(list: ShoppingList, categories: CategoryMap): Promise<boolean> {
  return saveCsv(csvFileName("kosik", list.name, today()), listCsv(list, categories));
}

export function printList(list: ShoppingList, categories: CategoryMap): Promise<void> {
  return printPage(listPage(list, categories, today()));
}

export function exportRecipeCsv(recipe: Recipe, categories: CategoryMap): Promise<boolean> {
  return saveCsv(csvFileName("recept", recipe.name, today()), recipeCsv(recipe, categories));
}

export function printRecipe(
  recipe: Recipe,
  categories: CategoryMap,
  mealTypes: readonly MealType[],
): Promise<void> {
  return printPage(recipePage(recipe, categories, mealTypes, today()));
}
