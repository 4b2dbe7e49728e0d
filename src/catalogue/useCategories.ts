import { atom, useAtomValue } from "jotai";
import { appStateAtom, appStore, categoriesAtom, mapSymbolsAtom } from "../state/appState";
import { newClientId } from "../state/ids";
import type { ItemCategory } from "../state/types";
import { capitalize } from "../utils/capitalize";
import { categoryMap, isSameName } from "./categories";
import { iconForCategoryName } from "./iconForCategoryName";
import { iconRegistryNames, registryPicture } from "./pictureNames";

/** Read from the store, so never stale as a render's closure can be. */
export const currentCategories = (): ItemCategory[] => appStore.get(categoriesAtom);

function change(next: (categories: ItemCategory[]) => ItemCategory[]): void {
  appStore.set(appStateAtom, (state) => ({ ...state, categories: next(state.categories) }));
}

export const categoryOperations = {
  /** Appends the category and returns its key. */
  add(category: Omit<ItemCategory, "key"> & { key?: string | null }): string {
    const key = category.key ?? newClientId("c");
    change((categories) => [...categories, { ...category, key }]);
    return key;
  },

  update(key: string, patch: Partial<ItemCategory>): void {
    if (!currentCategories().some((category) => category.key === key)) return;
    change((categories) =>
      categories.map((category) => (category.key === key ? { ...category, ...patch } : category)),
    );
  },

  /** Items keep the key of their category. */
  remove(key: string): void {
    change((categories) => categories.filter((category) => category.key !== key));
  },

  replaceAll(categories: ItemCategory[]): void {
    change(() => categories);
  },

  /** The key of the category with that name, which is created if missing. */
  addWithAiIcon(typed: string): string {
    const name = capitalize(typed.trim());
    const known = currentCategories().find((category) => isSameName(category.name, name));
    if (known) return known.key;
    const iconName = iconForCategoryName(name);
    const key = categoryOperations.add({ name, iconName });
    const suggestion = import("../sync/calls/aiAssist").then(({ suggestIcon }) =>
      suggestIcon(name, iconRegistryNames),
    );
    suggestion.then(
      (suggested) => {
        const picture = registryPicture(suggested);
        // By now the user may have picked another icon.
        const current = currentCategories().find((category) => category.key === key);
        if (picture && current?.iconName === iconName)
          categoryOperations.update(key, { iconName: picture });
      },
      () => {},
    );
    return key;
  },
};

export function useCategories() {
  return { categories: useAtomValue(categoriesAtom), ...categoryOperations };
}

const categoryMapAtom = atom((get) => categoryMap(get(categoriesAtom), get(mapSymbolsAtom)));

/** Every category that an item can have, by key. The fallback "ostatni" is always present. */
export function useCategoryMap(): Record<string, ItemCategory> {
  return useAtomValue(categoryMapAtom);
}
