import { richTextColorKeys } from "./richText";

export const blockTags = "p, div, h1, h2, h3, ul, ol, li, blockquote";

/** A run of text with its formats, outermost first, each named by its marker or colour. */
interface Run {
  text: string;
  formats: string[];
}

const lineBreak: Run = { text: "\n", formats: [] };

// "none" makes a part of a coloured text plain again; it has no marks of its own.
const colors: readonly string[] = [...richTextColorKeys, "none"];
const isColor = (format: string) => colors.includes(format);

/** The inline markup of a node, or of siblings on one line. */
export function nodeToMarkup(...nodes: Node[]): string {
  const lines: Run[][] = [[]];
  for (const run of nodes.flatMap((node) => nodeToRuns(node, []))) {
    if (run === lineBreak) lines.push([]);
    else lines.at(-1)?.push(run);
  }
  return lines.map((line) => lineToMarkup(line, italicMark(line))).join("\n");
}

export function elementToMarkup(element: Element): string {
  return nodeToMarkup(...element.childNodes);
}

function nodeToRuns(node: Node, outer: string[]): Run[] {
  if (node instanceof Text) {
    const pieces = node.data.replaceAll("\u00a0", " ").split(/(\n)/);
    return pieces.map((text) => (text === "\n" ? lineBreak : { text, formats: outer }));
  }
  if (!(node instanceof HTMLElement)) return [];
  if (node.matches("br")) return [lineBreak];
  const formats = nestFormats(outer, ownFormats(node));
  const runs = [...node.childNodes].flatMap((child) => nodeToRuns(child, formats));
  return node.matches(blockTags) ? [lineBreak, ...runs, lineBreak] : runs;
}

function ownFormats(element: HTMLElement): string[] {
  const { fontWeight, fontStyle, textDecoration } = element.style;
  const isOn = {
    "~~": element.matches("del, s, strike") || textDecoration.includes("line-through"),
    "*": element.matches("em, i") || /italic|oblique/.test(fontStyle),
    "**": element.matches("strong, b") || /bold/.test(fontWeight) || Number(fontWeight) >= 600,
    "`": element.matches("code"),
  };
  const color = colors.find((key) => element.matches(`.md-c-${key}`));
  const marks = Object.entries(isOn).flatMap(([mark, on]) => (on ? [mark] : []));
  return color ? [color, ...marks] : marks;
}

/** Deduplicates the formats, keeps only the innermost colour and puts code innermost. */
function nestFormats(outer: string[], own: string[]): string[] {
  const kept = own.some(isColor) ? outer.filter((format) => !isColor(format)) : outer;
  const formats = new Set([...kept, ...own]);
  formats.delete("none");
  return [...formats].sort((a, b) => Number(a === "`") - Number(b === "`"));
}

/** The markup has no escape character, so italic uses whichever marker the line doesn't contain. */
function italicMark(line: Run[]): string {
  const others = lineToMarkup(line, "");
  // An asterisk followed by a space would start a list.
  if (!/^\s|\*/.test(others)) return "*";
  return others.includes("_") ? "" : "_";
}

function lineToMarkup(line: Run[], italic: string): string {
  const mark = (format: string) => (format === "*" ? italic : format);
  const opening = (format: string) => (isColor(format) ? "[" : mark(format));
  const closing = (format: string) => (isColor(format) ? `]{${format}}` : mark(format));
  let markup = "";
  let open: string[] = [];
  for (const { text, formats } of [...line, { text: "", formats: [] }]) {
    let shared = 0;
    while (shared < open.length && open[shared] === formats[shared]) shared++;
    markup += open.slice(shared).reverse().map(closing).join("");
    open = text.trim() ? formats : formats.slice(0, shared);
    markup += open.slice(shared).map(opening).join("") + text;
  }
  return markup;
}
