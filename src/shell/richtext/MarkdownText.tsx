import { createElement, type ReactElement } from "react";
import { renderMarkup } from "./renderMarkup";
import "./MarkdownText.css";

/** Descriptions and notes as people read them. Draws nothing for a blank text. */
export function MarkdownText({ text, className }: { text?: string | null; className?: string }) {
  const blocks = renderMarkup<ReactElement>(text, (tag, name, children) =>
    // The headings of a note are no headings of the page.
    createElement(/^h\d/.test(tag) ? "div" : tag, { className: name }, ...children),
  );
  if (blocks.length === 0) return null;
  return createElement(
    "div",
    { className: ["md-body", className].filter(Boolean).join(" ") },
    ...blocks,
  );
}
