import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

export interface DialogButton<Value> {
  value: Value;
  label: string;
  /** The primary button. */
  strong?: boolean;
  color?: "red";
}

/** Framework7 buttons that report their value. It takes labels as HTML, so they are escaped. */
export function toF7Buttons<Value>(
  buttons: readonly DialogButton<Value>[],
  onChoose: (value: Value) => void,
) {
  return buttons.map(({ value, label, strong, color }) => ({
    text: escapeHtml(label),
    strong,
    color,
    onClick: () => onChoose(value),
  }));
}

/** Resolves when the dialog closes: to the clicked button's value, or null after Back or Escape. */
export function openDialog<Value>(
  { title, text, verticalButtons }: { title: string; text: string; verticalButtons?: boolean },
  buttons: readonly DialogButton<Value>[],
): Promise<Value | null> {
  return new Promise((resolve) => {
    let chosen: Value | null = null;
    f7.dialog
      .create({
        title: escapeHtml(title),
        text: escapeHtml(text),
        buttons: toF7Buttons(buttons, (value) => {
          chosen = value;
        }),
        verticalButtons,
        destroyOnClose: true,
        on: { close: () => resolve(chosen) },
      })
      .open();
  });
}
