import { useAtomValue } from "jotai";
import { askToChoose } from "../../shell/askToChoose";
import { appStore, currentState } from "../../state/appState";
import { liveItems } from "../../state/listModel/itemTree";
import { findList, isMainBasket } from "../../state/listModel/listRecords";
import { showToast } from "../../state/toast";
import type { ListItem, ShoppingList } from "../../state/types";
import { counted } from "../../utils/counted";
import { listOperations } from "../listOperations";
import { useList } from "../useLists";
import { type ItemClipboard, itemClipboardAtom } from "./itemClipboard";

const itemsText = (count: number) => counted(count, "položka", "položky", "položek");

const lockedText = "Ze zamčeného košíku jde jen kopírovat";

const taking = {
  copy: {
    title: "Kopírovat",
    question: (name: string) => `Co z „${name}“ zkopírovat? V cílovém košíku pak zvol Vložit.`,
    nothing: "Není co kopírovat",
    done: "Zkopírováno",
  },
  cut: {
    title: "Vyjmout",
    question: (name: string) =>
      `Co z „${name}“ vyjmout? V cílovém košíku pak zvol Vložit — tady položky zmizí.`,
    nothing: "Není co vyjmout",
    done: "Vyjmuto",
  },
};

const isOpen = (item: ListItem) => !item.checked;

const takenItems = (list: ShoppingList, onlyUnchecked: boolean) =>
  liveItems(list.items).filter((item) => !onlyUnchecked || isOpen(item));

function take(list: ShoppingList, mode: ItemClipboard["mode"], onlyUnchecked: boolean): void {
  const { nothing, done } = taking[mode];
  const count = takenItems(list, onlyUnchecked).length;
  if (!count) {
    showToast(nothing);
    return;
  }
  appStore.set(itemClipboardAtom, {
    listId: list.id,
    name: list.name,
    count,
    mode,
    onlyUnchecked,
  });
  showToast(`${done} · ${itemsText(count)}${onlyUnchecked ? " (neodškrtnuté)" : ""}`);
}

/** Asks which items to take when some are ticked. Cut items leave the list only when pasted. */
async function askToTake(list: ShoppingList, mode: ItemClipboard["mode"]): Promise<void> {
  const all = liveItems(list.items);
  if (!all.length) return;
  if (mode === "cut" && list.locked) {
    showToast(lockedText);
    return;
  }
  const open = all.filter(isOpen).length;
  if (open === all.length) {
    take(list, mode, false);
    return;
  }
  const { title, question } = taking[mode];
  const onlyUnchecked = await askToChoose({ title, text: question(list.name) }, [
    { value: false, label: `Všechno (${all.length})`, strong: true },
    ...(open > 0 ? [{ value: true, label: `Jen neodškrtnuté (${open})` }] : []),
  ]);
  if (onlyUnchecked !== null) take(list, mode, onlyUnchecked);
}

export interface ClipboardOffer extends ItemClipboard {
  source: ShoppingList;
  canPaste: boolean;
}

/** What can be pasted into a list now. */
function clipboardFor(targetId: string | null | undefined): ClipboardOffer | null {
  const clipboard = appStore.get(itemClipboardAtom);
  if (!clipboard || !targetId || clipboard.listId === targetId) return null;
  const source = findList(currentState(), clipboard.listId);
  const count = source ? takenItems(source, clipboard.onlyUnchecked).length : 0;
  if (!source || !count) return null;
  return { ...clipboard, source, count, canPaste: clipboard.mode === "copy" || !source.locked };
}

function pasteClipboard(target: ShoppingList): void {
  const offer = clipboardFor(target.id);
  if (!offer?.canPaste) {
    showToast(offer ? lockedText : "Není co vložit");
    return;
  }
  const { listId, mode, onlyUnchecked } = offer;
  const paste = mode === "cut" ? listOperations.moveListTo : listOperations.copyListTo;
  const result = paste(listId, target.id, { onlyUnchecked });
  if (!result.ok) return;
  if (!result.count) {
    showToast("Není co vložit");
    return;
  }
  if (mode === "cut") appStore.set(itemClipboardAtom, null);
  const done = mode === "cut" ? "Přesunuto" : "Vloženo";
  const name = isMainBasket(target) ? "Seznam" : target.name;
  showToast(`${done} do „${name}“ · ${itemsText(result.count)}`);
}

export const clipboardOperations = {
  askCopyToClipboard: (list: ShoppingList) => askToTake(list, "copy"),
  askCutToClipboard: (list: ShoppingList) => askToTake(list, "cut"),
  clipboardFor,
  pasteClipboard,
};

/** Copy, cut and paste of items between lists. Re-renders when the offer may have changed. */
export function useListClipboard(): typeof clipboardOperations {
  useList(useAtomValue(itemClipboardAtom)?.listId);
  return clipboardOperations;
}
