import { itemTree } from "../../state/listModel/itemTree";
import { ingredientTree } from "../../state/recipeTrees";
import type { Recipe, ShoppingList } from "../../state/types";

export const listExportRows = ({ items }: Pick<ShoppingList, "items">) => itemTree.outline(items);

export const recipeExportRows = ({ ingredients }: Pick<Recipe, "ingredients">) =>
  ingredientTree.outline(ingredients);
