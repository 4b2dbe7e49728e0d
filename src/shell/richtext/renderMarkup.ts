/*
 * Walks the tree from parseMarkup and hands each element to the caller's make function, children
 * first, so one traversal serves whatever element type make returns. Plain text is passed on as
 * strings, not elements, and is never treated as HTML here.
 */
import { type MarkupInline, parseMarkup } from "./markdown";

type Tag =
  | `h${1 | 2 | 3}`
  | "blockquote"
  | "ul"
  | "ol"
  | "li"
  | "p"
  | "br"
  | "code"
  | "strong"
  | "em"
  | "del"
  | "span";

type MakeElement<T> = (tag: Tag, className: string | undefined, children: (T | string)[]) => T;

/** Builds the elements of a markup string: React elements for display, DOM nodes for the editor. */
export function renderMarkup<T>(markup: unknown, make: MakeElement<T>): T[] {
  const renderInline = (nodes: MarkupInline[]): (T | string)[] =>
    nodes.map((node) => {
      switch (node.type) {
        case "text":
          return node.value;
        case "br":
          return make("br", undefined, []);
        case "code":
          return make("code", "md-code", [node.value]);
        // inlineMarkup.ts finds the colour again by this class when the editor's content is
        // serialised, so both must use the same prefix.
        case "color":
          return make("span", `md-c-${node.color}`, renderInline(node.nodes));
        // The remaining types, strong, em and del, are also their tag names.
        default:
          return make(node.type, undefined, renderInline(node.nodes));
      }
    });

  return parseMarkup(markup).map((block) => {
    switch (block.type) {
      case "heading":
        return make(`h${block.level}`, `md-h md-h${block.level}`, renderInline(block.nodes));
      case "quote":
        return make("blockquote", "md-quote", renderInline(block.nodes));
      case "paragraph":
        return make("p", "md-p", renderInline(block.nodes));
      // Only lists are left here, and "ul" and "ol" likewise double as tags.
      default: {
        const items = block.items.map((item) => make("li", undefined, renderInline(item)));
        return make(block.type, "md-list", items);
      }
    }
  });
}
