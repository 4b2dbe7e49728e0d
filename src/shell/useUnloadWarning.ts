import { useEffect } from "react";
import { isAppStorageFrozen } from "../state/appStorage";

/** While a form has unsaved changes, the browser asks before a reload or a closed tab loses them. */
export function useUnloadWarning(isChanged: boolean): void {
  useEffect(() => {
    if (!isChanged) return;
    const warn = (event: Event) => {
      // The app reloads by itself to show other data; the old page must not stay.
      if (!isAppStorageFrozen()) event.preventDefault();
    };
    addEventListener("beforeunload", warn);
    return () => removeEventListener("beforeunload", warn);
  }, [isChanged]);
}
