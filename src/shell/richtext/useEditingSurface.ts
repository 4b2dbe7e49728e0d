import {
  type ClipboardEvent,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import { insertPlainText } from "./editingCommands";
import { htmlToMarkup, markupToHtml } from "./surfaceMarkup";

interface EditedText {
  value: string;
  onChange?: (markup: string) => void;
  /** 0 for no limit. */
  maxLength: number;
}

function emptyParagraph(): Element {
  const paragraph = document.createElement("p");
  paragraph.append(document.createElement("br"));
  return paragraph;
}

/** Keeps a contenteditable element in sync with a markup value. */
export function useEditingSurface({ value, onChange, maxLength }: EditedText) {
  const surfaceRef = useRef<HTMLDivElement>(null);
  const lastMarkup = useRef<string>(null);
  const isRunning = useRef(false);
  const [isEmpty, setEmpty] = useState(true);

  function load(markup: string) {
    const surface = surfaceRef.current;
    if (!surface) return;
    lastMarkup.current = markup;
    surface.replaceChildren(markupToHtml(markup));
    // Make the first line a paragraph too, rather than a bare text node.
    if (!surface.hasChildNodes()) surface.append(emptyParagraph());
    setEmpty(!markup.trim());
    if (surface === document.activeElement) {
      getSelection()?.selectAllChildren(surface);
      getSelection()?.collapseToEnd();
    }
  }

  /** A value that arrived over the limit can still be shortened. */
  function fits(markup: string): boolean {
    return !maxLength || markup.length <= Math.max(maxLength, lastMarkup.current?.length ?? 0);
  }

  function sync(isComposing = false) {
    const surface = surfaceRef.current;
    if (!surface || isRunning.current) return;
    const markup = htmlToMarkup(surface);
    if (!fits(markup)) {
      // Replacing the content during IME composition would duplicate the word.
      if (!isComposing) load(lastMarkup.current ?? "");
      return;
    }
    setEmpty(!markup && !surface.textContent.trim());
    if (markup === lastMarkup.current) return;
    lastMarkup.current = markup;
    onChange?.(markup);
  }

  /** Runs editing commands on the selection as one change. */
  function run(command: (surface: Element) => void) {
    const surface = surfaceRef.current;
    if (!surface) return;
    surface.focus();
    isRunning.current = true;
    command(surface);
    isRunning.current = false;
    sync();
  }

  const takeValue = useEffectEvent((markup: string) => {
    if (markup !== lastMarkup.current) load(markup);
  });
  useLayoutEffect(() => takeValue(value), [value]);

  function insertPlain(event: Pick<Event, "preventDefault">, data: DataTransfer | null) {
    event.preventDefault();
    const text = data?.getData("text/plain") ?? "";
    if (fits(text)) run(() => insertPlainText(text));
  }

  const beforeInput = useEffectEvent((event: InputEvent) => {
    // The markup has no underline, and paste and drop insert plain text only.
    if (event.inputType === "formatUnderline") event.preventDefault();
    if (/^insertFrom(Paste|Drop)/.test(event.inputType)) insertPlain(event, event.dataTransfer);
  });
  useEffect(() => {
    const surface = surfaceRef.current;
    const listener = (event: InputEvent) => beforeInput(event);
    surface?.addEventListener("beforeinput", listener);
    return () => surface?.removeEventListener("beforeinput", listener);
  }, []);

  function paste(event: ClipboardEvent) {
    // Safari's "beforeinput" has the text of a copied web page without its line breaks. Without plain
    // text on the clipboard, it's the only one to have any.
    if (event.clipboardData.getData("text/plain")) insertPlain(event, event.clipboardData);
  }

  return { surfaceRef, isEmpty, sync, run, paste };
}
