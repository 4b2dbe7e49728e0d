import { appStateAtom, appStore, currentState } from "../state/appState";
import { newClientId } from "../state/ids";
import type { HistoryEntry, ShoppingList } from "../state/types";
import { useAppState } from "../state/useAppState";
import { historyEntryFromList } from "./purchaseHistory";

function updateHistory(update: (history: readonly HistoryEntry[]) => HistoryEntry[]): void {
  appStore.set(appStateAtom, (state) => ({ ...state, history: update(state.history) }));
}

function addHistory(entry?: (Omit<HistoryEntry, "id"> & { id?: string }) | null) {
  if (!entry) return null;
  const added: HistoryEntry = { ...entry, id: entry.id || newClientId("h") };
  updateHistory((history) => [added, ...history]);
  return added;
}

const operations = {
  addHistory,
  recordList: (list: ShoppingList, { at = new Date() } = {}) =>
    addHistory(historyEntryFromList(list, at, currentState().prefs)),
  removeHistory: (id: string) =>
    updateHistory((history) => history.filter((entry) => entry.id !== id)),
  clearHistory: () => updateHistory(() => []),
};

/** The finished purchases, newest first. They stay on this device. */
export function useHistory() {
  return { history: useAppState((state) => state.history), ...operations };
}
