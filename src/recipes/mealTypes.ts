import { useMemo } from "react";
import { appStateAtom, appStore } from "../state/appState";
import { clientIdTime, newClientId } from "../state/ids";
import type { MealType } from "../state/types";
import { useAppState } from "../state/useAppState";

/** Recipes store these keys, on the server too: they must never change. */
export const builtInMealTypes: readonly MealType[] = [
  { key: "snidane", label: "Snídaně", iconName: "croissant" },
  { key: "obed", label: "Oběd", iconName: "spaghetti" },
  { key: "vecere", label: "Večeře", iconName: "poultry-leg" },
  { key: "dezert", label: "Dezert", iconName: "cake" },
  { key: "svacina", label: "Svačina", iconName: "red-apple" },
];

export const allMealsChip: MealType = { key: "all", label: "Vše" };

export const defaultMealPicture = "green-salad";

const customKeyPrefix = "m";

export function mealTypeLabel(
  key: string | null | undefined,
  mealTypes = builtInMealTypes,
): string | undefined {
  return mealTypes.find((type) => type.key === key)?.label;
}

export interface NewMealType {
  label: string;
  iconName?: string | null;
  emoji?: string | null;
}

function changeCustom(change: (custom: MealType[]) => MealType[]): void {
  appStore.set(appStateAtom, (state) => ({
    ...state,
    customMealTypes: change(state.customMealTypes),
  }));
}

const mealTypeOperations = {
  /** Returns the new key, or null for a blank label. */
  add({ label, iconName, emoji }: NewMealType): string | null {
    if (!label.trim()) return null;
    const key = newClientId(customKeyPrefix);
    const icon = iconName ? { iconName } : emoji ? { emoji } : {};
    changeCustom((custom) => [...custom, { key, label: label.trim(), ...icon }]);
    return key;
  },
  update: (key: string, patch: Partial<Omit<MealType, "key">>) =>
    changeCustom((custom) =>
      custom.map((type) => (type.key === key ? { ...type, ...patch } : type)),
    ),
  remove: (key: string) => changeCustom((custom) => custom.filter((type) => type.key !== key)),
};

/** The built-in meal types, then the user's own, which stay on the device. */
export function useMealTypes() {
  const custom = useAppState((state) => state.customMealTypes);
  return useMemo(
    () => ({ mealTypes: [...builtInMealTypes, ...custom], custom, ...mealTypeOperations }),
    [custom],
  );
}

/**
 * Adds a type for each unknown key that is a text. The custom types of other devices have generated
 * keys, and their labels stay on those devices.
 */
export function withUnknownMeals(
  known: readonly MealType[],
  keys: readonly (string | null | undefined)[],
): MealType[] {
  const unknown = [...new Set(keys)].flatMap((key) =>
    key && clientIdTime(key, customKeyPrefix) === null && !known.some((type) => type.key === key)
      ? { key, label: key }
      : [],
  );
  return [...known, ...unknown];
}
