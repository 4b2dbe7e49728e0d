import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

interface ChangesQuestion {
  text: string;
  save?: string;
  discard?: string;
}

/** Asks what becomes of changes that are not saved. Nothing comes back when the user stays with them. */
export function askAboutChanges({
  text,
  save = "Uložit",
  discard = "Zahodit",
}: ChangesQuestion): Promise<"save" | "discard" | undefined> {
  return new Promise((resolve) => {
    let answer: "save" | "discard" | undefined;
    const answering = (chosen: typeof answer) => () => {
      answer = chosen;
    };
    f7.dialog
      .create({
        title: "Neuložené změny",
        // The kit takes it as markup.
        text: escapeHtml(text),
        buttons: [
          { text: discard, onClick: answering("discard") },
          { text: save, strong: true, onClick: answering("save") },
        ],
        destroyOnClose: true,
        on: { close: () => resolve(answer) },
      })
      .open();
  });
}
