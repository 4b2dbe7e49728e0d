import { atom, useAtomValue } from "jotai";
import { useLayoutEffect } from "react";
import { prefsAtom } from "../../state/prefs";

// Separate atoms, so that other preferences don't re-render the shell.
const itemDensityAtom = atom((get) => get(prefsAtom).itemDensity);
const listDensityAtom = atom((get) => get(prefsAtom).listDensity);

/** Mirrors the density preferences into attributes of the html element. */
export function useDensity(): void {
  const itemDensity = useAtomValue(itemDensityAtom);
  const listDensity = useAtomValue(listDensityAtom);
  useLayoutEffect(() => {
    document.documentElement.dataset.density = itemDensity;
    document.documentElement.dataset.listDensity = listDensity;
  }, [itemDensity, listDensity]);
}
