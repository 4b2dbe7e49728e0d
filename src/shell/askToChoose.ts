import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

interface Choice<Value> {
  title: string;
  text: string;
  options: readonly { value: Value; label: string }[];
}

/** A dialog with one button for each option. Resolves when it closes; to null after a cancel. */
export function askToChoose<Value>({ title, text, options }: Choice<Value>): Promise<Value | null> {
  return new Promise((resolve) => {
    let chosen: Value | null = null;
    // Framework7 takes the title, the text and the labels as HTML.
    const buttons = options.map(({ value, label }) => ({
      text: escapeHtml(label),
      onClick() {
        chosen = value;
      },
    }));
    f7.dialog
      .create({
        title: escapeHtml(title),
        text: escapeHtml(text),
        buttons: [...buttons, { text: "Zrušit" }],
        verticalButtons: true,
        destroyOnClose: true,
        on: { close: () => resolve(chosen) },
      })
      .open();
  });
}
