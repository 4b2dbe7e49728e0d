import { useAtom } from "jotai";
import { type ComponentType, useEffect, useState } from "react";
import { loadOrReload } from "../shell/routes/chunkReload";
import { searchOpenAtom } from "../state/interfaceAtoms";

/** Lazy-loads the search palette when it is first opened. */
export function SearchOverlay() {
  const [open, setOpen] = useAtom(searchOpenAtom);
  const [Palette, setPalette] = useState<ComponentType>();
  useEffect(() => {
    if (!open || Palette) return;
    loadOrReload(() => import("./SearchPalette"), "SearchPalette").then(
      ({ SearchPalette }) => setPalette(() => SearchPalette),
      () => setOpen(false),
    );
  }, [open, Palette, setOpen]);
  return open && Palette && <Palette />;
}
