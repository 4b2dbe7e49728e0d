import { type KeyboardEvent, useEffect, useEffectEvent, useState } from "react";

/**
 * `onKeyDown` of a search field: Enter picks the first hit. Pressed before the answer has come, it
 * waits for that, unless the query changes.
 */
export function useEnterPick(query: string, hasHit: boolean, pickFirst: () => void) {
  const [entered, setEntered] = useState("");
  const isDue = entered !== "" && entered === query && hasHit;
  const pick = useEffectEvent(pickFirst);
  useEffect(() => {
    if (!isDue) return;
    setEntered("");
    pick();
  }, [isDue]);

  return (event: KeyboardEvent) => {
    if (event.key !== "Enter") return;
    // Otherwise the same key press would also click a button that gets the focus now.
    event.preventDefault();
    setEntered(query);
  };
}
