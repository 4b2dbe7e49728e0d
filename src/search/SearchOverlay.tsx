import { useAtom } from "jotai";
import { type ComponentType, useEffect, useState } from "react";
import { loadOrReload } from "../shell/routes/chunkReload";
import { searchOpenAtom } from "../state/interfaceAtoms";

/**
 * Loads the search palette when mounted, so that what is typed right after Ctrl+K isn't lost.
 * After a failure it tries again at the next opening.
 */
export function SearchOverlay() {
  const [open, setOpen] = useAtom(searchOpenAtom);
  const [Palette, setPalette] = useState<ComponentType>();
  useEffect(() => {
    if (Palette) return;
    loadOrReload(() => import("./SearchPalette"), "SearchPalette").then(
      ({ SearchPalette }) => setPalette(() => SearchPalette),
      () => setOpen(false),
    );
  }, [open, Palette, setOpen]);
  return open && Palette && <Palette />;
}
