import { useSetAtom } from "jotai";
import { useEffect } from "react";
import { searchOpenAtom } from "../state/interfaceAtoms";

/** Ctrl or Cmd with K opens and closes the search palette, except while somebody is typing. */
export function useSearchShortcut(enabled: boolean): void {
  const setOpen = useSetAtom(searchOpenAtom);
  useEffect(() => {
    if (!enabled) return;
    const onKey = (event: KeyboardEvent) => {
      if (event.key.toLowerCase() !== "k" || !(event.ctrlKey || event.metaKey)) return;
      const { target } = event;
      if (target instanceof HTMLElement && target.matches("input, textarea, [contenteditable] *")) {
        return;
      }
      event.preventDefault();
      setOpen((open) => !open);
    };
    addEventListener("keydown", onKey);
    return () => removeEventListener("keydown", onKey);
  }, [enabled, setOpen]);
}
