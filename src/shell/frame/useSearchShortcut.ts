import { useSetAtom } from "jotai";
import { useEffect } from "react";
import { searchOpenAtom } from "../../search/searchOpenAtom";
import { searchPaletteOpenAtom } from "../../state/desktopRequests";
import { isTyping } from "../../utils/isTyping";

/** Ctrl/Cmd+K toggles the search palette. The classic desktop ignores it in text fields. */
export function useSearchShortcut(enabled: boolean, v2: boolean): void {
  const setOpen = useSetAtom(v2 ? searchPaletteOpenAtom : searchOpenAtom);
  useEffect(() => {
    if (!enabled) return;
    const onKey = (event: KeyboardEvent) => {
      const { key, ctrlKey, metaKey, target, repeat } = event;
      // Modifiers first: autofill dispatches keydown events without a key.
      if (!(ctrlKey || metaKey) || key.toLowerCase() !== "k") return;
      if (!v2 && isTyping(target)) return;
      event.preventDefault();
      if (!repeat) setOpen((open) => !open);
    };
    addEventListener("keydown", onKey);
    return () => removeEventListener("keydown", onKey);
  }, [enabled, v2, setOpen]);
}
