import { startTransition, useEffect, useState } from "react";
import { useCurrentRoute } from "./useCurrentRoute";

const debounceMs = 2000;

/** Debounces a value while another page covers the one at `path`, so that the upper one renders first. */
export function useDebouncedWhileCovered<Value>(value: Value, path: string): Value {
  const isCovered = useCurrentRoute()?.path !== path;
  const [debounced, setDebounced] = useState(value);
  if (!isCovered && debounced !== value) setDebounced(value);
  useEffect(() => {
    if (!isCovered) return;
    const timer = setTimeout(() => startTransition(() => setDebounced(value)), debounceMs);
    return () => clearTimeout(timer);
  }, [value, isCovered]);
  return isCovered ? debounced : value;
}
