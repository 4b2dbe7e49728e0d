import { f7 } from "framework7-react";
import { askToConfirm } from "../../shell/askToConfirm";
import { announce } from "../../shell/liveRegion";
import { appStore, currentState } from "../../state/appState";
import { liveItems } from "../../state/listModel/itemTree";
import { findList } from "../../state/listModel/listRecords";
import { isListComplete } from "../../state/listModel/listTotals";
import { prefsAtom } from "../../state/prefs";
import { showToast } from "../../state/toast";
import type { Folder, ShoppingList } from "../../state/types";
import { escapeHtml } from "../../utils/escapeHtml";
import { folderButtons } from "../folderChoices";
import { listOperations } from "../listOperations";
import { publishedRemovalNote } from "../publishedRemovalNote";
import { isRemovable } from "../rules/change";

// Dialogs for deleting and filing lists and folders.

/** Resolves to true once the list is removed. `noun` is the screen's word for a list. */
export async function confirmAndDeleteList(
  list: ShoppingList,
  noun: "seznam" | "košík" = "seznam",
): Promise<boolean> {
  const { sharedBy, name } = list;
  if (!isRemovable(list)) {
    showToast("Zamčený košík nejde odstranit — odemkni ho v menu košíku.");
    return false;
  }
  const note = publishedRemovalNote(list);
  const isEmpty = !liveItems(list.items).length;
  const skipsConfirm =
    appStore.get(prefsAtom).deleteEmptyNoConfirm && isEmpty && !sharedBy && !note;
  const dialog = sharedBy
    ? {
        title: "Skrýt sdílený seznam",
        text: `Seznam „${name}“ ti sdílí ${sharedBy}. Odebere se jen u tebe, ostatním zůstane.`,
        confirm: "Skrýt",
      }
    : {
        title: `Odstranit ${noun}`,
        text: `Opravdu odstranit ${noun} „${name}“? Přesune se do koše, odkud ho můžeš vrátit.${note}`,
        confirm: "Odstranit",
      };
  const confirmed = skipsConfirm || (await askToConfirm({ ...dialog, deletes: true }));
  return confirmed && listOperations.removeList(list.id).ok;
}

export async function confirmAndDeleteDone(done: readonly ShoppingList[]): Promise<void> {
  const unlocked = done.filter(isRemovable);
  const kept = done.length - unlocked.length;
  if (!unlocked.length) {
    showToast("Všechny hotové košíky jsou zamčené — odemkni je v menu košíku.");
    return;
  }
  const text = [
    `Opravdu odstranit všechny hotové košíky (${unlocked.length})? Přesunou se do koše, odkud je můžeš vrátit.`,
    unlocked.some(({ sharedBy }) => sharedBy) &&
      " Sdílené seznamy se odeberou jen u tebe, ostatním zůstanou.",
    kept > 0 && ` Zamčené košíky (${kept}) zůstanou.`,
    publishedRemovalNote(...unlocked),
  ];
  const confirmed = await askToConfirm({
    title: "Odstranit hotové košíky",
    text: text.filter(Boolean).join(""),
    confirm: "Odstranit",
    deletes: true,
  });
  // Others may have added an item while the dialog was open.
  const isStillDone = ({ id }: ShoppingList) => {
    const list = findList(currentState(), id);
    return list && isListComplete(list, appStore.get(prefsAtom));
  };
  if (confirmed) for (const { id } of unlocked.filter(isStillDone)) listOperations.removeList(id);
}

export function confirmFolderRemoval({ name }: Folder, recipeCount: number): Promise<boolean> {
  const recipesToo = recipeCount ? ` Zůstanou i recepty (${recipeCount}), jen bez složky.` : "";
  return askToConfirm({
    title: "Odstranit složku",
    text: `Opravdu odstranit složku „${name}“? Košíky uvnitř zůstanou, jen se vrátí zpátky do hlavního menu.${recipesToo}`,
    confirm: "Odstranit",
    deletes: true,
  });
}

/** Asks which folder to move a list to. */
export function chooseFolder(list: ShoppingList, folders: readonly Folder[]): void {
  f7.dialog
    .create({
      title: escapeHtml(`Přesunout „${list.name}“`),
      verticalButtons: true,
      buttons: [
        ...folderButtons(list, folders, (id) => {
          const { ok } = listOperations.moveListToFolder(list.id, id);
          if (ok) announce(`Přesunuto: ${list.name}`);
        }),
        { text: "Zrušit" },
      ],
      destroyOnClose: true,
    })
    .open();
}
