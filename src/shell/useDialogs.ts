import { appStore } from "../state/appState";
import { basketDialogAtom, itemDialogAtom } from "../state/desktopRequests";

const dialogs = {
  createBasket: () => appStore.set(basketDialogAtom, { listId: null }),
  editBasket: (list: { listId: string }) => appStore.set(basketDialogAtom, list),
  openItem: (item: { listId: string; itemId: string }) => appStore.set(itemDialogAtom, item),
};

/** Opens the desktop-v2 dialogs, which the frame renders above the page. */
export const useDialogs = () => dialogs;
