/*
 * Turns markup into a tree in two passes. parseMarkup moves a cursor over the lines, picks a rule
 * by the line it stands on, and lets its nested take consume the lines that belong to the same
 * block. The text of a block then goes through parseInlineMarkup, which formattedNode calls again
 * for the content of a format, so formats can nest. markupToText builds on the same tree and keeps
 * only the text.
 */
import { type RichTextColor, richTextColorKeys } from "./richText";

export type MarkupBlock =
  | { type: "heading"; level: 1 | 2 | 3; nodes: MarkupInline[] }
  | { type: "quote" | "paragraph"; nodes: MarkupInline[] }
  | { type: "ul" | "ol"; items: MarkupInline[][] };

export type MarkupInline =
  | { type: "text" | "code"; value: string }
  | { type: "br" }
  | { type: "strong" | "em" | "del"; nodes: MarkupInline[] }
  | { type: "color"; color: RichTextColor; nodes: MarkupInline[] };

const heading = /^(#{1,3})\s+(.*)$/;
const quoteLine = /^>\s?/;
const listItem = { ul: /^[-*]\s+(.*)$/, ol: /^\d+[.)]\s+(.*)$/ };
/**
 * Used only to end a paragraph, so a list can follow "Vezmi:" without a blank line. A new kind of
 * block needs its prefix here too, or a paragraph directly above would absorb it.
 */
const blockStart = /^(#{1,3}\s|>|[-*]\s|\d+[.)]\s)/;

/** Parses the markup of descriptions and notes. Anything that matches no rule is plain text. */
export function parseMarkup(value: unknown): MarkupBlock[] {
  // Null and undefined become an empty string and so give no blocks. "\r\n" counts as one break,
  // not two.
  const lines = String(value ?? "").split(/\r\n?|\n/);
  const blocks: MarkupBlock[] = [];
  let at = 0;

  /** Consumes lines for as long as `read` returns their text. */
  function take(read: (line: string) => string | undefined): string[] {
    const texts: string[] = [];
    for (; at < lines.length; at++) {
      const text = read(lines[at]!);
      if (text === undefined) break;
      texts.push(text);
    }
    return texts;
  }

  while (at < lines.length) {
    const line = lines[at]!;
    const [, marks, title] = heading.exec(line) ?? [];
    const list = listItem.ul.test(line) ? "ul" : listItem.ol.test(line) ? "ol" : undefined;
    if (!line.trim()) {
      at++;
    } else if (marks && title !== undefined) {
      const level = marks.length === 1 ? 1 : marks.length === 2 ? 2 : 3;
      blocks.push({ type: "heading", level, nodes: parseInlineMarkup(title) });
      at++;
    } else if (quoteLine.test(line)) {
      // A bare ">" yields an empty string, which take accepts because only undefined stops it, so
      // "> a", ">", ">b" form one quote. Joining the lines before parsing lets bold span them.
      const quoted = take((next) =>
        quoteLine.test(next) ? next.replace(quoteLine, "") : undefined,
      );
      blocks.push({ type: "quote", nodes: parseInlineMarkup(quoted.join("\n")) });
    } else if (list) {
      // Stops at the first line of the other list kind, so "2) cukr" followed by "- sůl" gives an
      // ol and then a ul. The written numbers are dropped.
      const items = take((next) => listItem[list].exec(next)?.[1]);
      blocks.push({ type: list, items: items.map(parseInlineMarkup) });
    } else {
      // The first line is taken without a test. It may match blockStart and yet no block rule, as
      // "# a" with a U+2028 after it does, and testing it would leave the cursor in place and loop
      // forever.
      at++;
      const more = take((next) => (next.trim() && !blockStart.test(next) ? next : undefined));
      blocks.push({ type: "paragraph", nodes: parseInlineMarkup([line, ...more].join("\n")) });
    }
  }
  return blocks;
}

/** The text without its formatting, on one line, for previews. */
export function markupToText(value: unknown): string {
  return parseMarkup(value)
    .flatMap((block) => ("items" in block ? block.items : [block.nodes]))
    .map(inlineText)
    .join(" ")
    .trim();
}

function inlineText(nodes: MarkupInline[]): string {
  return nodes
    .map((node) => ("nodes" in node ? inlineText(node.nodes) : "value" in node ? node.value : " "))
    .join("");
}

// When several formats start at the same position, the first one listed wins.
const inlineFormats = new RegExp(
  [
    "\\*\\*(?<strong>[^]+?)\\*\\*",
    "~~(?<del>[^]+?)~~",
    "`(?<code>[^`\\n]+)`",
    `\\[(?<colored>[^]+?)\\]\\{(?<color>${richTextColorKeys.join("|")})\\}`,
    "\\*(?<em>[^*\\n]+)\\*",
    "_(?<underscored>[^_\\n]+)_",
  ].join("|"),
  "g",
);

/**
 * matchAll works on a copy of the shared global expression, so the nested calls can't disturb each
 * other's position. Text between two matches is kept as plain nodes.
 */
function parseInlineMarkup(text: string): MarkupInline[] {
  const nodes: MarkupInline[] = [];
  let end = 0;
  for (const match of text.matchAll(inlineFormats)) {
    nodes.push(...textNodes(text.slice(end, match.index)), formattedNode(match.groups ?? {}));
    end = match.index + match[0].length;
  }
  return [...nodes, ...textNodes(text.slice(end))];
}

/**
 * A group that took no part in the match is undefined, and one that did is never empty, so
 * truthiness tells which format was found. Code returns its raw value, which keeps "**" inside
 * backticks literal.
 */
function formattedNode(found: Partial<Record<string, string>>): MarkupInline {
  const { strong, del, code, colored, underscored, em = underscored } = found;
  const color = richTextColorKeys.find((key) => key === found.color);
  if (code) return { type: "code", value: code };
  if (color) return { type: "color", color, nodes: parseInlineMarkup(colored ?? "") };
  const type = strong ? "strong" : del ? "del" : "em";
  return { type, nodes: parseInlineMarkup(strong ?? del ?? em ?? "") };
}

/**
 * The capturing group keeps the breaks in the split result, and the filter drops empty pieces:
 * "a\n\nb" gives text, br, br, text.
 */
function textNodes(text: string): MarkupInline[] {
  return text
    .split(/(\n)/)
    .filter(Boolean)
    .map((value) => (value === "\n" ? { type: "br" } : { type: "text", value }));
}
