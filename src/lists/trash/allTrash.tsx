import type { ReactNode } from "react";
import { builtInMapSymbols, mapSymbolEmoji } from "../../catalogue/mapSymbols";
import { liveItems } from "../../state/listModel/itemTree";
import type { MapPlace, MapSymbol, Recipe, ShoppingList } from "../../state/types";
import { counted } from "../../utils/counted";
import { ListIcon } from "../parts/ListIcon";
import { newestFirst } from "./trashExpiry";
import type { useTrash } from "./useTrash";

type Trash = ReturnType<typeof useTrash>;

/** A deleted list, recipe or place as a row of the trash table. */
export interface TrashRow {
  id: string;
  kind: "list" | "recipe" | "place";
  type: string;
  name: string;
  deletedAt?: string;
  icon: ReactNode;
  note?: string;
  /** The text of the purge confirmation. */
  loss: string;
  /** Toast endings, which depend on grammatical gender: "obnoven", "smazán nadobro". */
  restored: string;
  purged: string;
  restore: () => void;
  purge: () => void;
}

const masculine = { restored: "obnoven", purged: "smazán nadobro" };

export function allTrash(trash: Trash, ownSymbols: readonly MapSymbol[]): TrashRow[] {
  const symbols = [...builtInMapSymbols, ...ownSymbols];
  const listRow = (list: ShoppingList): TrashRow => {
    const items = liveItems(list.items).length;
    return {
      ...masculine,
      id: list.id,
      kind: "list",
      type: "Košík",
      name: list.name,
      deletedAt: list.deletedAt,
      icon: <ListIcon list={list} />,
      note: items ? counted(items, "položka", "položky", "položek") : undefined,
      loss: "Košík se smaže i s položkami a fotkami. Vrátit to nepůjde.",
      restore: () => trash.restoreList(list.id),
      purge: () => trash.purgeList(list.id),
    };
  };
  const recipeRow = (recipe: Recipe): TrashRow => {
    const rows = recipe.ingredients.length;
    return {
      ...masculine,
      id: recipe.id,
      kind: "recipe",
      type: "Recept",
      name: recipe.name,
      deletedAt: recipe.deletedAt,
      icon: recipe.emoji || "🍳",
      note: rows ? counted(rows, "surovina", "suroviny", "surovin") : undefined,
      loss: "Recept se smaže i se surovinami, postupem a fotkami. Vrátit to nepůjde.",
      restore: () => trash.restoreRecipe(recipe.id),
      purge: () => trash.purgeRecipe(recipe.id),
    };
  };
  const placeRow = (place: MapPlace): TrashRow => ({
    id: place.id,
    kind: "place",
    type: "Místo",
    name: place.name,
    deletedAt: place.deletedAt,
    icon: mapSymbolEmoji(place.symbol, symbols),
    note: place.addr || undefined,
    loss: "Místo zmizí z mapy nadobro. Vrátit to nepůjde.",
    restored: "obnoveno",
    purged: "smazáno nadobro",
    restore: () => trash.restoreMapPlace(place.id),
    purge: () => trash.purgeMapPlace(place.id),
  });
  return newestFirst([
    ...trash.trash.map(listRow),
    ...trash.recipeTrash.map(recipeRow),
    ...trash.mapPlaceTrash.map(placeRow),
  ]);
}
