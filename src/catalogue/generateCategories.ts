import { atom } from "jotai";
import { appStore } from "../state/appState";
import { builtInCategories } from "../state/defaultAppState";
import { liveItems } from "../state/listModel/itemTree";
import { listsAtom } from "../state/listModel/listAtoms";
import { deduplicateCategories, generateCategories } from "../sync/calls/aiAssist";
import { isSameName } from "./categories";
import { iconForCategoryName } from "./iconForCategoryName";
import { categoryOperations, currentCategories } from "./useCategories";

/** The running task. An atom, so that a second click sees it before the next render. */
export const categoryTaskAtom = atom<"seed" | "generate" | null>(null);

const itemsAtom = atom((get) => get(listsAtom).flatMap((list) => liveItems(list.items)));

/** Whether there is anything to propose categories for. */
export const hasItemsAtom = atom((get) => get(itemsAtom).length > 0);

/** The number of list items in each category. */
export const itemCountsAtom = atom((get) => {
  const counts = new Map<string | null | undefined, number>();
  for (const { category } of get(itemsAtom)) counts.set(category, (counts.get(category) ?? 0) + 1);
  return counts;
});

async function runTask(task: "seed" | "generate", work: () => Promise<void>): Promise<void> {
  if (appStore.get(categoryTaskAtom)) return;
  appStore.set(categoryTaskAtom, task);
  await work().finally(() => appStore.set(categoryTaskAtom, null));
}

const knownNames = () => currentCategories().map(({ name }) => name);
const isKnown = (name: string) => knownNames().some((known) => isSameName(known, name));

/** Adds the missing built-in categories; the server filters out synonyms of existing ones. */
export function seedBasicCategories(): Promise<void> {
  return runTask("seed", async () => {
    const names = builtInCategories.map(({ name }) => name);
    const missing = await deduplicateCategories(knownNames(), names).catch(() => null);
    for (const name of missing ?? names) {
      const category = builtInCategories.find((builtIn) => isSameName(builtIn.name, name.trim()));
      // The categories may have changed during the request.
      const isPresent = currentCategories().some(({ key }) => key === category?.key);
      if (category && !isPresent && !isKnown(category.name)) categoryOperations.add(category);
    }
  });
}

/** Adds the categories that the server proposes for the items of all lists. */
export async function generateCategoriesFromLists(): Promise<void> {
  const names = appStore.get(itemsAtom).map(({ name }) => name);
  const itemNames = [...new Set(names)].filter(Boolean);
  if (itemNames.length === 0) return;

  await runTask("generate", async () => {
    const proposed = await generateCategories(itemNames).catch(() => null);
    const candidates = newNames(proposed ?? []);
    if (candidates.length === 0) return;
    const distinct = await deduplicateCategories(knownNames(), candidates).catch(() => null);
    for (const name of newNames(distinct ?? candidates)) {
      if (!isKnown(name)) categoryOperations.add({ name, iconName: iconForCategoryName(name) });
    }
  });
}

function newNames(names: string[]): string[] {
  return names.map((name) => name.trim()).filter((name) => name && !isKnown(name));
}
