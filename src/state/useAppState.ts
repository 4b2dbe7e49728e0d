import { useSyncExternalStore } from "react";
import { appStateAtom, appStore, currentState } from "./appState";
import type { AppState } from "./types";

export const onStateChange = (listener: () => void) => appStore.sub(appStateAtom, listener);

/** Subscribes to a slice of the tree. The selector must return a referentially stable value. */
export function useAppState<Part>(select: (state: AppState) => Part): Part {
  return useSyncExternalStore(onStateChange, () => select(currentState()));
}
