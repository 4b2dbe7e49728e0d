import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";
import { type DialogButton, openDialog, toF7Buttons } from "./openDialog";
import { keepFocusIn } from "./sheets/sheetFocus";

/** A dialog with stacked buttons. Resolves to null when the user cancels. */
export function askToChoose<Value>(
  { title, text }: { title: string; text: string },
  options: readonly DialogButton<Value>[],
): Promise<Value | null> {
  const cancel = { value: null, label: "Zrušit" };
  return openDialog<Value | null>({ title, text, verticalButtons: true }, [...options, cancel]);
}

/** Framework7 renders the buttons of an action sheet as plain divs. */
function addButtonRoles(sheet: HTMLElement): void {
  for (const button of sheet.querySelectorAll<HTMLElement>(".actions-button")) {
    button.role = "button";
    button.tabIndex = 0;
    button.addEventListener("keydown", (event) => {
      if (event.key !== "Enter" && event.key !== " ") return;
      event.preventDefault();
      button.click();
    });
  }
}

/** Like `askToChoose`, but as an action sheet. */
export async function chooseFromActionSheet<Value>(
  heading: string,
  options: readonly DialogButton<Value>[],
): Promise<Value | null> {
  await f7.loadModules([(await import("framework7/components/actions")).default]);
  let chosen: Value | null = null;
  const buttons = toF7Buttons(options, (value) => {
    chosen = value;
  });
  return new Promise((resolve) => {
    const sheet = f7.actions.create({
      buttons: [
        [{ text: escapeHtml(heading), label: true }, ...buttons],
        [{ text: "Zrušit", color: "red" }],
      ],
      convertToPopover: false,
      on: {
        close: () => resolve(chosen),
        closed: () => queueMicrotask(() => sheet.destroy()),
      },
    });
    sheet.open();
    addButtonRoles(sheet.el);
    sheet.el.setAttribute("aria-label", heading);
    sheet.once("close", keepFocusIn(sheet.el));
  });
}

export function showAlert({ title, text }: { title: string; text: string }): void {
  f7.dialog.alert(escapeHtml(text), escapeHtml(title));
}
