import { atom } from "jotai";
import { navigation } from "../shell/navigation/useNavigation";
import { markScrollFresh } from "../shell/scrollMemory/scrollMemory";
import { appStore } from "../state/appState";
import { basketId } from "../state/listConstants";

interface RevealItem {
  listId: string;
  itemId: string;
  /** Tells two requests for the same item apart. */
  at: number;
}

/** An item to scroll into view; the board that shows its list clears the request. */
export const revealItemAtom = atom<RevealItem | null>(null);

/** Makes the list page that opens next scroll to the item instead of its saved position. */
export function revealItem(listId: string, itemId: string): void {
  appStore.set(revealItemAtom, { listId, itemId, at: Date.now() });
  markScrollFresh(listId === basketId ? "basket" : "detail");
}

/** Opens the item's list, scrolled to the item. */
export function showItemInList(listId: string, itemId: string): void {
  revealItem(listId, itemId);
  if (listId === basketId) navigation.navigate("basket");
  else navigation.navigate("detail", { id: listId });
}
