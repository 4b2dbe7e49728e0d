import { useMemo } from "react";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { newClientId } from "../state/ids";
import type { MapSymbol } from "../state/types";
import { useAppState } from "../state/useAppState";
import { builtInMapSymbols } from "./mapSymbols";

const customSymbolColors = ["#E07A3F", "#2FA8A0", "#C75CA7", "#5C8E3A", "#7A6BE0", "#D0483F"];

function changeCustom(change: (custom: MapSymbol[]) => MapSymbol[]): void {
  const state = currentState();
  appStore.set(appStateAtom, { ...state, mapSymbols: change(state.mapSymbols) });
}

function add(label: string, emoji: string): string {
  const code = newClientId("s");
  changeCustom((custom) => {
    const color = customSymbolColors[custom.length % customSymbolColors.length];
    return [...custom, { code, label, emoji, color }];
  });
  return code;
}

/** Places keep the code, and show as an unknown symbol. */
const remove = (code: string) =>
  changeCustom((custom) => custom.filter((symbol) => symbol.code !== code));

/** The built-in symbols and the user's own, which stay on this device. */
export function useMapSymbols() {
  const custom = useAppState((state) => state.mapSymbols);
  const symbols = useMemo<MapSymbol[]>(() => [...builtInMapSymbols, ...custom], [custom]);
  return { symbols, custom, add, remove };
}
