import { startTransition, useEffect, useState } from "react";

const debounceMs = 2000;

/** Debounces a value while the page is covered, so that the page above it renders first. */
export function useDebouncedWhileCovered<Value>(value: Value, isCovered: boolean): Value {
  const [debounced, setDebounced] = useState(value);
  if (!isCovered && debounced !== value) setDebounced(value);
  useEffect(() => {
    if (!isCovered) return;
    const timer = setTimeout(() => startTransition(() => setDebounced(value)), debounceMs);
    return () => clearTimeout(timer);
  }, [value, isCovered]);
  return isCovered ? debounced : value;
}
