import { createElement, type ReactElement } from "react";
import { renderMarkup } from "./renderMarkup";
import "./MarkdownText.css";

/** Renders the markup of a description or note; nothing for a blank one. */
export function MarkdownText({ text, className }: { text?: string | null; className?: string }) {
  const blocks = renderMarkup<ReactElement>(text, (tag, name, children) =>
    // Keep a note's headings out of the page's outline.
    createElement(/^h\d/.test(tag) ? "div" : tag, { className: name }, ...children),
  );
  if (blocks.length === 0) return null;
  return createElement(
    "div",
    { className: ["md-body", className].filter(Boolean).join(" ") },
    ...blocks,
  );
}
