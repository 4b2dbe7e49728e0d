import { markScrollFresh } from "../../shell/scrollMemory/scrollMemory";
import { appStore } from "../../state/appState";
import { revealItemAtom } from "../../state/interfaceAtoms";
import { basketId } from "../../state/listConstants";
import type { CountdownItem } from "../dates/countdownItems";

/** Makes the list page that opens next scroll to the item instead of its saved position. */
export function revealCountdownItem({ listId, item }: CountdownItem): void {
  appStore.set(revealItemAtom, { listId, itemId: item.id, at: Date.now() });
  markScrollFresh(listId === basketId ? "basket" : "detail");
}
