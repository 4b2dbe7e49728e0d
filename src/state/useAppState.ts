import { useSyncExternalStore } from "react";
import { appStateAtom, appStore } from "./appState";
import type { AppState } from "./types";

export const onStateChange = (listener: () => void) => appStore.sub(appStateAtom, listener);

/** One part of the tree. What is selected has to be the same object while nothing in it changes. */
export function useAppState<Part>(select: (state: AppState) => Part): Part {
  return useSyncExternalStore(onStateChange, () => select(appStore.get(appStateAtom)));
}
