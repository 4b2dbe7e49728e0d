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
      if (isTyping(event.target)) return;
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
