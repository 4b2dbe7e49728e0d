import { navigation } from "../shell/navigation/useNavigation";
import { markScrollFresh } from "../shell/scrollMemory/scrollMemory";
import { appStore } from "../state/appState";
import { revealItemAtom } from "../state/interfaceAtoms";
import { basketId } from "../state/listConstants";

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
