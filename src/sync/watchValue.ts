import { atom, type Getter } from "jotai";
import { appStore } from "../state/appState";

/** Calls back whenever a value derived from atoms changes. Returns the function that unsubscribes. */
export function watchValue<Value>(
  read: (get: Getter) => Value,
  onChange: (value: Value) => void,
): () => void {
  const derived = atom(read);
  return appStore.sub(derived, () => onChange(appStore.get(derived)));
}
