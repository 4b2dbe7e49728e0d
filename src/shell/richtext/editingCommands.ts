import type { RichTextColor } from "./richText";

// Deprecated, but it has no successor, and nothing else preserves the browser's undo stack.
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
  // Chromium moves a collapsed caret to the start of the line, but preserves a selection.
  const selection = getSelection();
  const isCaret = selection?.isCollapsed;
  const formats = ["bold", "italic", "strikeThrough"];
  const active = formats.filter((format) => document.queryCommandState(format));
  if (isCaret) selection?.modify("extend", "backward", "lineboundary");
  edit("insertUnorderedList");
  if (!isCaret) return;
  selection?.collapseToEnd();
  // A format that was just switched off for the next word comes back on an empty line.
  for (const format of formats)
    if (document.queryCommandState(format) !== active.includes(format)) edit(format);
}

/**
 * Colours the selection, or removes the colour if it already has it. Without a selection, inserts a
 * coloured placeholder word.
 */
export function colorSelection(surface: Element, color: RichTextColor): void {
  const selection = getSelection();
  const isCaret = selection?.isCollapsed;
  if (isCaret) {
    const word = "barevně";
    edit("insertText", word);
    for (const _ of word) selection?.modify("extend", "backward", "character");
  }
  // Let the browser wrap the range across lines and formats, then swap its colour for our class.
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

/** Inserts line breaks rather than paragraphs, so that pasted lists stay intact. */
export function insertPlainText(text: string): void {
  text.split(/\r\n?|\n/).forEach((line, at) => {
    if (at > 0) edit("insertLineBreak");
    if (line) edit("insertText", line);
  });
}
