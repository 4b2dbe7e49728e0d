import { useState } from "react";
import type { ParsedCartItem, ParsedDish } from "../../state/dictationPreview";
import { groupItemsByDish, scaleDishItems } from "../dictation/dishes";

/** A dictated item, scaled to the chosen servings, under a key that scaling does not change. */
export interface ReviewRow {
  key: string;
  item: ParsedCartItem;
}

export interface ReviewedDish {
  dish: string;
  servings: number;
  setServings: (servings: number) => void;
  rows: ReviewRow[];
}

const rowsOf = (dish: string, items: readonly ParsedCartItem[]): ReviewRow[] =>
  items.map((item, position) => ({ key: `${position}:${dish}`, item }));

/** The items of a dictation by dish, with servings that the user can change. */
export function useDishServings(items: readonly ParsedCartItem[], recipes: readonly ParsedDish[]) {
  const [chosen, setChosen] = useState<ReadonlyMap<string, number>>(new Map());
  const groups = groupItemsByDish(items, recipes);
  const dishes = groups.dishes.map((group): ReviewedDish => {
    const { dish, baseServings } = group;
    const servings = chosen.get(dish) ?? baseServings;
    return {
      dish,
      servings,
      setServings: (next) => setChosen(new Map(chosen).set(dish, next)),
      rows: rowsOf(dish, scaleDishItems(group, servings)),
    };
  });
  const others = rowsOf("", groups.others);
  return { dishes, others, rows: [...dishes.flatMap(({ rows }) => rows), ...others] };
}
