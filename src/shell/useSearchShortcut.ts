import { useSetAtom } from "jotai";
import { useEffect } from "react";
import { searchOpenAtom } from "../state/interfaceAtoms";

export function isSearchShortcut({ key, ctrlKey, metaKey }: KeyboardEvent): boolean {
  return key.toLowerCase() === "k" && (ctrlKey || metaKey);
}

/** Ctrl or Cmd with K opens and closes the search palette, except while somebody is typing. */
export function useSearchShortcut(enabled: boolean): void {
  const setOpen = useSetAtom(searchOpenAtom);
  useEffect(() => {
    if (!enabled) return;
    const onKey = (event: KeyboardEvent) => {
      if (!isSearchShortcut(event) || isTyping(event.target)) return;
      event.preventDefault();
      setOpen((open) => !open);
    };
    addEventListener("keydown", onKey);
    return () => removeEventListener("keydown", onKey);
  }, [enabled, setOpen]);
}

function isTyping(target: EventTarget | null): boolean {
  return (
    target instanceof HTMLElement && (target.isContentEditable || target.matches("input, textarea"))
  );
}
