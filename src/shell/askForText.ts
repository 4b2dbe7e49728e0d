import { f7 } from "framework7-react";
import { escapeHtml } from "../utils/escapeHtml";

/** Asks for one line of text. An empty one comes back when the user has changed their mind. */
export function askForText({ title, text }: { title: string; text: string }): Promise<string> {
  return new Promise((resolve) => {
    const dialog = f7.dialog.prompt(escapeHtml(text), escapeHtml(title), (typed) =>
      resolve(typed.trim()),
    );
    dialog.on("close", () => resolve(""));
    const input = dialog.el.querySelector("input");
    input?.setAttribute("aria-label", text);
    // The kit hears no keys in an app that could also run on a phone.
    input?.addEventListener("keydown", (event) => {
      if (event.key !== "Enter" || event.isComposing) return;
      // Else it would also press the button that gets the focus back.
      event.preventDefault();
      dialog.el.querySelector<HTMLElement>(".dialog-button:last-child")?.click();
    });
  });
}
