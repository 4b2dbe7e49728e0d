import { useEffect } from "react";
import { categoryEmojiChoices } from "../catalogue/categories";
import { appStateAtom, appStore, currentState } from "../state/appState";
import { colorPalette } from "../state/colors";
import { isMissingId } from "../state/ids";
import { liveItems } from "../state/listModel/itemTree";
import { networkAtom } from "../state/network";
import { prefsAtom } from "../state/prefs";
import type { ListItem, ShoppingList } from "../state/types";
import { suggestListStyle } from "../sync/calls/aiAssist";
import { updateRecord } from "../sync/entityRecords";
import { applyChange } from "../sync/pendingChanges";

const autoStyleMinItems = 3;
/** Debounce: suggestions are requested once the lists haven't changed for this long. */
const autoStyleDelayMs = 5000;

const currentLists = () => currentState().lists;

const signatures = new WeakMap<readonly ListItem[], string>();

/** A list's item names, ignoring order and letter case. */
export function itemNameSignature({ items }: Pick<ShoppingList, "items">): string {
  const known = signatures.get(items);
  if (known !== undefined) return known;
  const names = liveItems(items).map(({ name }) => name.trim().toLowerCase());
  const signature = names.filter(Boolean).sort().join("|");
  signatures.set(items, signature);
  return signature;
}

/** The signature last tried for each list. */
const tried = new Map<string, string>();

function needsStyle(list: ShoppingList): boolean {
  if (list.styleByUser || liveItems(list.items).length < autoStyleMinItems) return false;
  const signature = itemNameSignature(list);
  return signature !== list.styleSig && signature !== tried.get(list.id);
}

/** A list from the server is restyled only after its items change. */
function markSyncedLists(): void {
  const isUnmarked = (list: ShoppingList) =>
    !list.styleSig && !isMissingId(list.serverId) && needsStyle(list) && itemNameSignature(list);
  if (!currentLists().some(isUnmarked)) return;
  appStore.set(appStateAtom, (state) => ({
    ...state,
    lists: state.lists.map((list) =>
      isUnmarked(list) ? { ...list, styleSig: itemNameSignature(list) } : list,
    ),
  }));
}

async function styleList(asked: ShoppingList): Promise<void> {
  const signature = itemNameSignature(asked);
  tried.set(asked.id, signature);
  const names = liveItems(asked.items)
    .map(({ name }) => name)
    .filter(Boolean);
  const labels = colorPalette.map(({ label }) => label);
  const style = await suggestListStyle(names, categoryEmojiChoices, labels).catch(() => null);
  if (!style) return;

  const named = style.color?.trim().toLowerCase();
  const color = colorPalette.find(({ label }) => label.toLowerCase() === named)?.value;
  if (!style.emoji && color === undefined) return;

  // The user may have picked an icon or colour meanwhile, or removed the list.
  const list = currentLists().find(({ id }) => id === asked.id);
  if (!list || list.styleByUser) return;
  if (list.emoji !== asked.emoji || list.color !== asked.color) return;
  const takesColor = appStore.get(prefsAtom).autoListColor && color !== undefined;
  const patch = {
    emoji: style.emoji ?? list.emoji,
    color: takesColor ? color : list.color,
    styleSig: signature,
  };
  applyChange(updateRecord(currentState(), "list", list.id, patch));
}

async function styleLists(): Promise<void> {
  for (const { id } of currentLists()) {
    const list = currentLists().find((candidate) => candidate.id === id);
    if (list && needsStyle(list)) await styleList(list);
  }
}

function watchLists(): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const schedule = () => {
    clearTimeout(timer);
    markSyncedLists();
    if (appStore.get(networkAtom).connected) timer = setTimeout(styleLists, autoStyleDelayMs);
  };
  schedule();
  let lists = currentLists();
  const stops = [
    appStore.sub(appStateAtom, () => {
      if (lists === currentLists()) return;
      lists = currentLists();
      schedule();
    }),
    appStore.sub(networkAtom, schedule),
  ];
  return () => {
    clearTimeout(timer);
    for (const stop of stops) stop();
  };
}

/** Gives lists an icon that suits their items, unless the user has picked one. */
export function useAutoListStyle(): void {
  useEffect(watchLists, []);
}
