import { f7 } from "framework7-react";
import type { ShoppingList } from "../../state/types";
import { escapeHtml } from "../../utils/escapeHtml";
import { displayName } from "./findSpokenList";

/** Asks which list was meant. Null when the user cancels or there is none to offer. */
export async function chooseListDialog(
  lists: readonly ShoppingList[],
  title: string,
): Promise<ShoppingList | null> {
  if (!lists.length) return null;
  return new Promise((resolve) => {
    let chosen: ShoppingList | null = null;
    // Framework7 takes the title and the labels as HTML.
    const buttons = lists.map((list) => ({
      text: escapeHtml(displayName(list)),
      onClick() {
        chosen = list;
      },
    }));
    f7.dialog
      .create({
        title: escapeHtml(title),
        text: "Řekni příště přesnější název, nebo vyber tady.",
        buttons: [...buttons, { text: "Zrušit" }],
        verticalButtons: true,
        destroyOnClose: true,
        on: { close: () => resolve(chosen) },
      })
      .open();
  });
}
