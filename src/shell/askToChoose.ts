import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";
import { focusSheet } from "./sheets/sheetFocus";

// Framework7 takes titles, texts and button labels as HTML, so all of them are escaped here.

interface Option<Value> {
  value: Value;
  label: string;
  strong?: boolean;
}

function choiceButtons<Value>(options: readonly Option<Value>[]) {
  const choice = {
    chosen: null as Value | null,
    buttons: options.map(({ value, label, strong }) => ({
      text: escapeHtml(label),
      strong,
      onClick() {
        choice.chosen = value;
      },
    })),
  };
  return choice;
}

/** A dialog with stacked answers. Null when the user cancels. */
export function askToChoose<Value>(
  { title, text }: { title: string; text: string },
  options: readonly Option<Value>[],
): Promise<Value | null> {
  const choice = choiceButtons(options);
  return new Promise((resolve) => {
    f7.dialog
      .create({
        title: escapeHtml(title),
        text: escapeHtml(text),
        buttons: [...choice.buttons, { text: "Zrušit" }],
        verticalButtons: true,
        destroyOnClose: true,
        on: { close: () => resolve(choice.chosen) },
      })
      .open();
  });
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

/** The same as an action sheet at the bottom of the screen. */
export function chooseFromActionSheet<Value>(
  heading: string,
  options: readonly Option<Value>[],
): Promise<Value | null> {
  const choice = choiceButtons(options);
  return new Promise((resolve) => {
    const sheet = f7.actions.create({
      buttons: [
        [{ text: escapeHtml(heading), label: true }, ...choice.buttons],
        [{ text: "Zrušit", color: "red" }],
      ],
      convertToPopover: false,
      on: {
        close: () => resolve(choice.chosen),
        closed: () => queueMicrotask(() => sheet.destroy()),
      },
    });
    sheet.open();
    addButtonRoles(sheet.el);
    sheet.el.setAttribute("aria-label", heading);
    sheet.once("close", focusSheet(sheet.el));
  });
}

export function showAlert({ title, text }: { title: string; text: string }): void {
  f7.dialog.alert(escapeHtml(text), escapeHtml(title));
}
