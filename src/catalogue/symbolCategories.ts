import type { MapSymbol } from "../state/types";
import { builtInMapSymbols, customSymbolGroup } from "./mapSymbols";

const toCategory = ({ code, label, emoji, group = customSymbolGroup.id, color }: MapSymbol) =>
  [code, { key: code, name: label, emoji, group, color }] as const;

/** The symbols of places as categories of the items that stand for them, in a table of its own. */
export function mapSymbolCategoryTable(ownSymbols: readonly MapSymbol[]) {
  return Object.fromEntries([...builtInMapSymbols, ...ownSymbols].map(toCategory));
}
