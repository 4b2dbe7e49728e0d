import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { resolveMapPlaces } from "../../map/resolveMapPlaces";
import { currentState } from "../../state/appState";
import { parseMapPlaces } from "../../sync/calls/dictation";
import { forSameAccount } from "../account";
import type { ScanSource } from "./pickDocument";
import { useDocumentReader } from "./useDocumentReader";

const texts = {
  signedOut: "Rozpoznání míst z fotky vyžaduje přihlášení.",
  failed: "Rozpoznání míst se nepovedlo. Zkus to znovu.",
  warning: "[useMapPlacesImport] import failed",
};

/** Reads places from a photo or PDF and finds them on the map. Nothing is saved yet. */
export function useMapPlacesImport() {
  const { symbols } = useMapSymbols();
  const { busy, status, read } = useDocumentReader(texts);

  const importFrom = (source: ScanSource) =>
    read(source, async (file, setStatus) => {
      setStatus("👀 Čtu místa z dokumentu…");
      const parsed = await forSameAccount(parseMapPlaces(file, symbols));
      if (!parsed.length) return "Z dokumentu se nepodařilo rozpoznat žádné místo.";
      setStatus("📍 Hledám místa na mapě…");
      const existing = currentState().mapPlaces;
      const outcome = await forSameAccount(resolveMapPlaces(parsed, { symbols, existing }));
      return "failure" in outcome ? outcome.failure : outcome;
    });

  return { busy, status, importFrom };
}
