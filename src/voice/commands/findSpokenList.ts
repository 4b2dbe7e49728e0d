import { defaultNewListName } from "../../state/listConstants";
import type { ShoppingList } from "../../state/types";
import type { AppCommandIntent } from "../../sync/calls/dictation";
import { foldSearchText } from "../../utils/foldSearchText";

export const displayName = ({ name }: ShoppingList) => name.trim() || defaultNewListName;

/** The list that a command means, or those among which the user has to choose. */
export type ListMatch =
  { list: ShoppingList | null } | { choices: readonly ShoppingList[]; title: string };

interface Situation {
  lists: readonly ShoppingList[];
  /** The list on screen. */
  current: ShoppingList | null;
  /** The command takes the list away, so it must not hit one that nobody named. */
  removes: boolean;
}

export function findSpokenList(
  command: Pick<AppCommandIntent, "listRef" | "listName" | "needsDisambiguation">,
  { lists, current, removes }: Situation,
): ListMatch {
  const { listRef, listName, needsDisambiguation } = command;
  const newest = newestList(lists);
  if (listRef === "current" && current) return { list: current };
  if (listRef === "last" && newest) return { list: newest };

  const spoken = foldSearchText(listName);
  const named = (fits: (name: string) => boolean) =>
    spoken ? lists.filter((list) => fits(foldSearchText(displayName(list)))) : [];
  const exact = named((name) => name === spoken);
  const found = exact.length
    ? exact
    : named((name) => name.includes(spoken) || spoken.includes(name));
  if (found.length > 1) return { choices: found, title: `Který „${listName}"?` };
  if (found[0]) return { list: found[0] };

  const isUnclear = needsDisambiguation || listRef === "named" || spoken || (removes && !current);
  return isUnclear ? { choices: lists, title: "Který košík?" } : { list: current ?? newest };
}

function newestList(lists: readonly ShoppingList[]): ShoppingList | null {
  const createdAt = (list: ShoppingList) => Date.parse(list.createdAt ?? "") || 0;
  return [...lists].sort((a, b) => createdAt(b) - createdAt(a))[0] ?? null;
}
