import { useAtom } from "jotai";
import { useEffect, useState } from "react";
import { loadOrReload } from "../shell/routes/chunkReload";
import type { FoundRecords } from "./FoundRecords";
import { SearchPalette } from "./SearchPalette";
import { searchOpenAtom } from "./searchOpenAtom";

/** Only the results load late: what is typed right after Ctrl+K must not be lost. */
export function SearchOverlay() {
  const [open, setOpen] = useAtom(searchOpenAtom);
  const [Results, setResults] = useState<typeof FoundRecords>();
  useEffect(() => {
    if (!open || Results) return;
    loadOrReload(() => import("./FoundRecords"), "FoundRecords").then(
      (module) => setResults(() => module.FoundRecords),
      () => setOpen(false),
    );
  }, [open, Results, setOpen]);
  return open && <SearchPalette Results={Results} />;
}
