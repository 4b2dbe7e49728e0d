/*
 * Converts between markup and the DOM of the editor. Loading goes through renderMarkup with real
 * elements. Saving splits the children of the surface into blocks and bare lines in
 * blocksToMarkup, which blockToMarkup calls again for blocks that contain further blocks, while
 * inlineMarkup.ts writes the text within a line.
 */
import { blockTags, elementToMarkup, nodeToMarkup } from "./inlineMarkup";
import { renderMarkup } from "./renderMarkup";

/** The editor's DOM for a markup string. */
export function markupToHtml(markup: string): DocumentFragment {
  const fragment = document.createDocumentFragment();
  fragment.append(
    ...renderMarkup<HTMLElement>(markup, (tag, className, children) => {
      // The browser's strikeThrough command can undo "s", but not "del".
      const element = document.createElement(tag === "del" ? "s" : tag);
      if (className) element.className = className;
      element.append(...children);
      return element;
    }),
  );
  return fragment;
}

/** Serialises the editor's DOM to markup, whichever elements the browser has produced. */
export function htmlToMarkup(surface: Element): string {
  // Trailing spaces go first, so that lines of spaces count as empty when breaks are collapsed:
  // "a\n \n \nb" becomes "a\n\n\nb" and then "a\n\nb".
  return blocksToMarkup(surface)
    .replace(/[ \t]+\n/g, "\n")
    .replace(/\n{3,}/g, "\n\n");
}

function blocksToMarkup(parent: Element): string {
  const blocks: string[] = [];
  let bareLine: Node[] = [];
  // The final null flushes a bare line that no block follows.
  for (const node of [...parent.childNodes, null]) {
    // An inline element wrapped around a block must count as a block too, or the list or heading
    // inside it would be flattened.
    const isBlock = node instanceof Element && (node.matches(blockTags) || holdsBlocks(node));
    if (node && !isBlock) {
      bareLine.push(node);
    } else {
      blocks.push(nodeToMarkup(...bareLine));
      bareLine = [];
      if (isBlock) blocks.push(blockToMarkup(node));
    }
  }
  // Removes leading blank lines but keeps the indentation of the first text line, so the paragraph
  // " - a" doesn't turn into a list.
  return blocks
    .map((block) => block.replace(/^\s*\n|\s+$/g, ""))
    .filter(Boolean)
    .join("\n\n");
}

function holdsBlocks(element: Element): boolean {
  return element.querySelector(blockTags) !== null;
}

function blockToMarkup(block: Element): string {
  const text = elementToMarkup(block).trim();
  const lines = text.split("\n").filter((line) => line.trim());
  const startLines = (start: (at: number) => string) =>
    lines.map((line, at) => `${start(at)} ${line.trim()}`);

  if (!text) return "";
  // Lists come before the holdsBlocks test, since their own li elements would satisfy it. Each
  // non-blank line becomes an item, so a break inside an item starts a new one.
  if (block.matches("ul")) return startLines(() => "-").join("\n");
  if (block.matches("ol")) return startLines((at) => `${at + 1}.`).join("\n");
  // Empty lines get the prefix too, which keeps the quote in one piece. A quote with a list inside
  // is written as its separate blocks instead.
  if (block.matches("blockquote") && !block.querySelector("ul, ol")) {
    return text.replace(/^/gm, "> ");
  }
  if (holdsBlocks(block)) return blocksToMarkup(block);
  if (block.matches(".md-h, h1, h2, h3")) {
    // A md-h element without a size falls back to level 2.
    const level = block.matches(".md-h1, h1") ? 1 : block.matches(".md-h3, h3") ? 3 : 2;
    // A heading can't span lines in the markup, so each line becomes its own.
    return startLines(() => "#".repeat(level)).join("\n\n");
  }
  return elementToMarkup(block);
}
