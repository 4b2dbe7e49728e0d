import { shownCategoryOf } from "../../catalogue/categories";
import { itemPrice } from "../../state/listModel/listTotals";
import type { MealType, Recipe, ShoppingList } from "../../state/types";
import { formatCzk } from "../../utils/czechFormats";
import type { CategoryMap } from "../rules/cartSort";
import { csvText } from "./csv";
import { listExportRows, recipeExportRows } from "./exportRows";
import { printedPage } from "./printedPage";

const indented = ({ name, depth }: { name: string; depth: number }) => "  ".repeat(depth) + name;

function categoryName(key: string | null | undefined, categories: CategoryMap): string {
  return key ? (categories[shownCategoryOf({ category: key }, categories)]?.name ?? "") : "";
}

export function listCsv(list: ShoppingList, categories: CategoryMap): string {
  const rows = listExportRows(list).map((row) => [
    indented(row),
    row.qty ?? "",
    categoryName(row.category, categories),
    row.checked ? "ano" : "ne",
    itemPrice(row) ?? "",
    row.notes ?? "",
  ]);
  return csvText([["Název", "Množství", "Kategorie", "Hotovo", "Cena", "Poznámka"], ...rows]);
}

export function listPage(list: ShoppingList, categories: CategoryMap, day: string): string {
  const rows = listExportRows(list);
  return printedPage({
    title: list.name || "Košík",
    subtitle: [list.shop, rows.length === 1 ? "1 položka" : `${rows.length} položek`],
    heads: ["Položka", "Množství", "Kategorie", "", "Cena"],
    rows: rows.map((row) => ({
      depth: row.depth,
      done: row.checked,
      cells: [
        row.name,
        row.qty ?? "",
        categoryName(row.category, categories),
        row.checked ? "✓" : "",
        formatCzk(itemPrice(row)),
      ],
    })),
    empty: "Košík je prázdný.",
    day,
  });
}

export function recipeCsv(recipe: Recipe, categories: CategoryMap): string {
  const rows = recipeExportRows(recipe).map((row) => [
    indented(row),
    row.qty ?? "",
    categoryName(row.category, categories),
  ]);
  return csvText([["Ingredience", "Množství", "Kategorie"], ...rows]);
}

export function recipePage(
  recipe: Recipe,
  categories: CategoryMap,
  mealTypes: readonly MealType[],
  day: string,
): string {
  const rows = recipeExportRows(recipe);
  const count = rows.filter(({ depth }) => depth === 0).length;
  return printedPage({
    title: [recipe.emoji, recipe.name || "Recept"].filter(Boolean).join(" "),
    subtitle: [
      mealTypes.find(({ key }) => key === recipe.meal)?.label,
      recipe.time,
      count === 1 ? "1 ingredience" : `${count} ingrediencí`,
    ],
    heads: ["Ingredience", "Množství", "Kategorie"],
    rows: rows.map((row) => ({
      depth: row.depth,
      cells: [row.name, row.qty ?? "", categoryName(row.category, categories)],
    })),
    empty: "Recept nemá ingredience.",
    day,
  });
}
