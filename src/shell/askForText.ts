import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

interface Question {
  title: string;
  text: string;
  onPaste?: (event: ClipboardEvent) => void;
}

/** A prompt dialog for one line of text. Resolves to "" when the user cancels. */
export function askForText({ title, text, onPaste }: Question): Promise<string> {
  return new Promise((resolve) => {
    const dialog = f7.dialog.prompt(escapeHtml(text), escapeHtml(title), (typed) =>
      resolve(typed.trim()),
    );
    dialog.on("close", () => resolve(""));
    const input = dialog.el.querySelector("input");
    input?.setAttribute("aria-label", text);
    input?.setAttribute("autocorrect", "off");
    if (onPaste) input?.addEventListener("paste", onPaste);
    // Framework7's own Enter handling is off on phones and once Capacitor has loaded.
    input?.addEventListener("keydown", (event) => {
      if (event.key !== "Enter" || event.isComposing) return;
      // Otherwise Enter would also activate the button that regains the focus.
      event.preventDefault();
      dialog.el.querySelector<HTMLElement>(".dialog-button:last-child")?.click();
    });
  });
}
