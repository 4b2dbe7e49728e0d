import { startTransition, useEffect, useState } from "react";

const quietMs = 2000;

/** A value that a covered page follows only once it has rested, so that the page above is drawn first. */
export function useQuietValue<Value>(value: Value, isCovered: boolean): Value {
  const [followed, setFollowed] = useState(value);
  if (!isCovered && followed !== value) setFollowed(value);
  useEffect(() => {
    if (!isCovered) return;
    const timer = setTimeout(() => startTransition(() => setFollowed(value)), quietMs);
    return () => clearTimeout(timer);
  }, [value, isCovered]);
  return isCovered ? followed : value;
}
