import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

interface Question {
  title: string;
  text: string;
  /** What the confirming answer is called. */
  confirm?: string;
  cancel?: string;
  /** Colours the answer that can't be taken back. */
  deletes?: boolean;
}

/** Asks in a dialog of the kit, and tells whether the user agreed once the dialog closes. */
export function askToConfirm({
  title,
  text,
  confirm = "OK",
  cancel = "Zrušit",
  deletes = false,
}: Question): Promise<boolean> {
  return new Promise((resolve) => {
    let confirmed = false;
    const agree = () => {
      confirmed = true;
    };
    f7.dialog
      .create({
        // The kit takes both as markup.
        title: escapeHtml(title),
        text: escapeHtml(text),
        buttons: [
          { text: cancel },
          {
            text: confirm,
            strong: !deletes,
            color: deletes ? "red" : undefined,
            onClick: agree,
          },
        ],
        destroyOnClose: true,
        on: { close: () => resolve(confirmed) },
      })
      .open();
  });
}
