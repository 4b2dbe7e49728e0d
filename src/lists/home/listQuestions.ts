import { f7 } from "framework7-react";
import { askToConfirm } from "../../shell/askToConfirm";
import { appStore } from "../../state/appState";
import { liveItems } from "../../state/listModel/itemTree";
import { prefsAtom } from "../../state/prefs";
import { showToast } from "../../state/toast";
import type { Folder, ShoppingList } from "../../state/types";
import { escapeHtml } from "../../utils/escapeHtml";
import { folderButtons } from "../folderChoices";
import { listOperations } from "../listOperations";
import { publishedRemovalNote } from "../publishedRemovalNote";

// What the home pages ask before they put lists and folders away.

/** True once the list is gone. Screens differ in what they call it. */
export async function deleteListAsking(
  list: ShoppingList,
  noun: "seznam" | "košík" = "seznam",
): Promise<boolean> {
  const { sharedBy, name } = list;
  if (list.locked) {
    showToast(
      sharedBy
        ? "Zamčený sdílený seznam nejde skrýt — zámek sundá jeho vlastník."
        : "Zamčený košík nejde odstranit — odemkni ho v menu košíku.",
    );
    return false;
  }
  const note = publishedRemovalNote(list);
  const isEmpty = !liveItems(list.items).length;
  const askless = appStore.get(prefsAtom).deleteEmptyNoConfirm && isEmpty && !sharedBy && !note;
  const question = sharedBy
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
  const confirmed = askless || (await askToConfirm({ ...question, deletes: true }));
  return confirmed && listOperations.removeList(list.id).ok;
}

export async function deleteDoneAsking(done: readonly ShoppingList[]): Promise<void> {
  const unlocked = done.filter(({ locked }) => !locked);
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
  if (confirmed) for (const { id } of unlocked) listOperations.removeList(id);
}

export function confirmFolderRemoval({ name }: Folder): Promise<boolean> {
  return askToConfirm({
    title: "Odstranit složku",
    text: `Opravdu odstranit složku „${name}“? Košíky uvnitř zůstanou, jen se vrátí zpátky do hlavního menu.`,
    confirm: "Odstranit",
    deletes: true,
  });
}

/** Offers the folders that a list can go to. */
export function chooseFolder(list: ShoppingList, folders: readonly Folder[]): void {
  f7.dialog
    .create({
      title: escapeHtml(`Přesunout „${list.name}“`),
      verticalButtons: true,
      buttons: [
        ...folderButtons(list, folders, (id) => listOperations.moveListToFolder(list.id, id)),
        { text: "Zrušit" },
      ],
      destroyOnClose: true,
    })
    .open();
}
