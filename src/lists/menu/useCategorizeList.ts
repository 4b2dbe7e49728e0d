import { atom, useAtomValue } from "jotai";
import { categoryOperations, currentCategories } from "../../catalogue/useCategories";
import { appStore, currentState } from "../../state/appState";
import { childItems } from "../../state/listModel/itemTree";
import { findList, isMainBasket } from "../../state/listModel/listRecords";
import { networkAtom } from "../../state/network";
import { showToast } from "../../state/toast";
import type { ListItem } from "../../state/types";
import { apiErrorText } from "../../sync/apiErrors";
import { categorizeItems } from "../../sync/calls/aiAssist";
import { listOperations } from "../listOperations";
import { assignedCategories } from "./assignedCategories";

/** The list being categorised. Only one run is allowed at a time. */
const busyListIdAtom = atom<string | null>(null);

const isOnline = () => appStore.get(networkAtom).connected;

/** A list's top-level items that have a name. */
export function namedItems(listId: string): ListItem[] {
  const list = findList(currentState(), listId);
  return childItems(list?.items).filter(({ name }) => name.trim());
}

/** Why categorising can't start now, if anything prevents it. */
function whyNotNow(listId: string, items: readonly ListItem[]): string | undefined {
  const { mode } = currentState().auth;
  if (mode !== "logged") return "Rozřazení kategorií vyžaduje přihlášení.";
  if (!isOnline()) return "Bez připojení — rozřazení teď nejde spustit.";
  if (items.length) return undefined;
  return isMainBasket({ id: listId })
    ? "V seznamu nejsou položky k rozřazení."
    : "V košíku nejsou položky k rozřazení.";
}

/** Has the server categorise a list's items. Null on failure, undefined when it didn't start. */
async function categorizeList(listId: string): Promise<{ changed: number } | null | undefined> {
  if (appStore.get(busyListIdAtom)) return undefined;
  const items = namedItems(listId);
  const text = whyNotNow(listId, items);
  if (text) {
    showToast(text);
    return undefined;
  }
  appStore.set(busyListIdAtom, listId);
  try {
    const suggestions = await categorizeItems(items, currentCategories());
    // The user may have changed the list meanwhile.
    const { assignments, missing } = assignedCategories(
      namedItems(listId),
      suggestions,
      currentCategories(),
    );
    const result = listOperations.updateItemCategories(listId, assignments);
    if (!result.ok) return null;
    const changed = result.count;
    if (changed) {
      for (const category of missing) categoryOperations.add(category);
      listOperations.setListShowCategories(listId, true);
    }
    showToast(doneText(changed));
    return { changed };
  } catch (error) {
    showToast(apiErrorText(error, isOnline()));
    return null;
  } finally {
    appStore.set(busyListIdAtom, null);
  }
}

function doneText(changed: number): string {
  if (!changed) return "Položky už jsou rozřazené.";
  return changed === 1 ? "1 položka přeřazena." : `Rozřazeno ${changed} položek.`;
}

export function useCategorizeList() {
  const busyListId = useAtomValue(busyListIdAtom);
  return { categorizeList, busyListId, isBusy: (listId: string) => listId === busyListId };
}
