import { useState } from "react";

/** State that resets when the key changes, without remounting the component. */
export function useKeyedState<Value>(key: string | number, initial: Value) {
  const [stored, setStored] = useState({ key, value: initial });
  if (stored.key !== key) setStored({ key, value: initial });
  const value = stored.key === key ? stored.value : initial;
  const set = (next: Value) =>
    setStored((now) => (now.key === key && now.value !== next ? { key, value: next } : now));
  return [value, set] as const;
}
