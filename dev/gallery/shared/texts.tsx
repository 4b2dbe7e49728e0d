/*
 * Shows one note both in an editor and as rendered text.
 */
import { useState } from "react";
import { MarkdownText } from "../../../src/shell/richtext/MarkdownText";
import { RichTextEditor } from "../../../src/shell/richtext/RichTextEditor";
import type { Pieces } from "../pieces";

const note = `## Na víkend
Vzít **čerstvý** chleba a _zralé_ avokádo
- půl bochníku
- dvě avokáda

> Platí i pro Tondu`;

/**
 * Keeps the edited markup in its own state, so typing leaves the constant note and the
 * MarkdownText piece unchanged.
 */
function LiveEditor() {
  const [markup, setMarkup] = useState(note);
  return <RichTextEditor value={markup} onChange={setMarkup} />;
}

export const pieces: Pieces = {
  RichTextEditor: LiveEditor,
  MarkdownText: () => <MarkdownText text={note} />,
};
