import { useAtom } from "jotai";
import { type ComponentType, useEffect, useState } from "react";
import { loadOrReload } from "../shell/routes/chunkReload";
import { searchOpenAtom } from "./searchOpenAtom";

/** Loads the search palette when mounted: what is typed right after Ctrl+K must not be lost. */
export function SearchOverlay() {
  const [open, setOpen] = useAtom(searchOpenAtom);
  const [Palette, setPalette] = useState<ComponentType>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: opening tries again
  useEffect(() => {
    if (Palette) return;
    loadOrReload(() => import("./SearchPalette"), "SearchPalette").then(
      ({ SearchPalette }) => setPalette(() => SearchPalette),
      () => setOpen(false),
    );
  }, [open, Palette, setOpen]);
  return open && Palette && <Palette />;
}
