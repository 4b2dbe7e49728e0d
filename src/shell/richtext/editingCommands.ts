import type { RichTextColor } from "./richText";

// Deprecated, but the only editing that keeps the browser's own undo, and no successor exists.
function edit(command: string, value?: string): void {
  document.execCommand(command, false, value);
}

export const markdownToolbarTools = [
  { key: "bold", label: "B", title: "Tučně", apply: () => edit("bold") },
  { key: "italic", label: "I", title: "Kurzíva", apply: () => edit("italic") },
  { key: "strike", label: "S", title: "Přeškrtnuto", apply: () => edit("strikeThrough") },
  { key: "heading", label: "H", title: "Nadpis", apply: toggleHeading },
  { key: "bullet", label: "•", title: "Odrážka", apply: toggleBullets },
];

function isHeading(): boolean {
  return document.queryCommandValue("formatBlock") === "h2";
}

function toggleHeading(): void {
  const wasHeading = isHeading();
  for (const list of ["insertUnorderedList", "insertOrderedList"]) {
    if (document.queryCommandState(list)) edit(list);
  }
  edit("formatBlock", wasHeading ? "p" : "h2");
}

function toggleBullets(): void {
  if (isHeading()) edit("formatBlock", "p");
  // Chromium moves a lone caret to the start of the line, but keeps a selection.
  const selection = getSelection();
  const isCaret = selection?.isCollapsed;
  if (isCaret) selection?.modify("extend", "backward", "lineboundary");
  edit("insertUnorderedList");
  if (isCaret) selection?.collapseToEnd();
}

/**
 * Colours the selection, or makes it plain again when it has that colour; without a selection, puts
 * in a coloured word to write over.
 */
export function colorSelection(surface: Element, color: RichTextColor): void {
  const selection = getSelection();
  const isCaret = selection?.isCollapsed;
  if (isCaret) {
    const word = "barevně";
    edit("insertText", word);
    for (const _ of word) selection?.modify("extend", "backward", "character");
  }
  // The browser knows how to colour across lines and formats; its colour then gives way to our class.
  edit("foreColor", "#010203");
  const pieces = [...surface.querySelectorAll("font[color]")];
  const hadColor = pieces.every((piece) =>
    piece.closest("[class^=md-c-]")?.matches(`.md-c-${color}`),
  );
  for (const piece of pieces) {
    piece.removeAttribute("color");
    piece.className = hadColor && !isCaret ? "md-c-none" : `md-c-${color}`;
  }
}

/** Line breaks in place of paragraphs keep a pasted text as it was, lists included. */
export function insertPlainText(text: string): void {
  text.split(/\r\n?|\n/).forEach((line, at) => {
    if (at > 0) edit("insertLineBreak");
    if (line) edit("insertText", line);
  });
}
