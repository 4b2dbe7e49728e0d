import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

interface Question {
  title: string;
  text: string;
  /** Colours the answer that can't be taken back. */
  deletes?: boolean;
}

/** Asks in a dialog of the kit, and tells whether the answer was "OK" once the dialog closes. */
export function askToConfirm({ title, text, deletes = false }: Question): Promise<boolean> {
  return new Promise((resolve) => {
    let confirmed = false;
    const confirm = () => {
      confirmed = true;
    };
    f7.dialog
      .create({
        // The kit takes both as markup.
        title: escapeHtml(title),
        text: escapeHtml(text),
        buttons: [
          { text: "Zrušit", keyCodes: [27] },
          {
            text: "OK",
            keyCodes: [13],
            strong: !deletes,
            color: deletes ? "red" : undefined,
            onClick: confirm,
          },
        ],
        destroyOnClose: true,
        on: { close: () => resolve(confirmed) },
      })
      .open();
  });
}
