import { atom, useAtomValue } from "jotai";
import { useLayoutEffect } from "react";
import { prefsAtom } from "../../state/prefs";

// Of the preferences, only these two may redraw the shell.
const itemDensityAtom = atom((get) => get(prefsAtom).itemDensity);
const listDensityAtom = atom((get) => get(prefsAtom).listDensity);

/** Tells the stylesheets how high item rows and list cards are. */
export function useDensity(): void {
  const itemDensity = useAtomValue(itemDensityAtom);
  const listDensity = useAtomValue(listDensityAtom);
  useLayoutEffect(() => {
    document.documentElement.dataset.density = itemDensity;
    document.documentElement.dataset.listDensity = listDensity;
  }, [itemDensity, listDensity]);
}
