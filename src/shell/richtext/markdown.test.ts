/*
 * Checks how parseMarkup splits a string into blocks and inline nodes, and how markupToText
 * flattens the result. The parsed tree is condensed before it is compared: outline joins the
 * blocks, outlineBlock wraps each in its name, and outlineInline recurses through nested formats.
 * A table row can therefore state a whole tree as a short string, such as "ul(mouka; cukr)" for
 * one list with two items.
 */
import { describe, expect, it } from "vitest";
import { type MarkupBlock, type MarkupInline, markupToText, parseMarkup } from "./markdown";

/** The parsed markup as a compact string, with "/" for a line break. */
function outline(markup: unknown): string {
  return parseMarkup(markup).map(outlineBlock).join(" ");
}

function outlineBlock(block: MarkupBlock): string {
  // The semicolon between items keeps one list of two, "ul(mouka; cukr)", distinct from two lists,
  // "ul(mouka) ul(cukr)".
  if ("items" in block) return `${block.type}(${block.items.map(outlineInline).join("; ")})`;
  const name = { heading: "h", quote: "quote", paragraph: "p" }[block.type];
  return `${name}${"level" in block ? block.level : ""}(${outlineInline(block.nodes)})`;
}

function outlineInline(nodes: MarkupInline[]): string {
  return nodes
    .map((node) => {
      if (node.type === "br") return "/";
      if ("value" in node) return node.type === "code" ? `code(${node.value})` : node.value;
      return `${node.type === "color" ? node.color : node.type}(${outlineInline(node.nodes)})`;
    })
    .join("");
}

describe("parseMarkup", () => {
  // The dot in the heading pattern doesn't match the line separator U+2028, so the row containing
  // it stays a paragraph, while the "# c" after it still starts a heading.
  it.each([
    [undefined, ""],
    [null, ""],
    [42, "p(42)"],
    [" \r\n\t\r", ""],
    ["# Snídaně", "h1(Snídaně)"],
    ["###  Večeře\nv sedm", "h3(Večeře) p(v sedm)"],
    ["#### Snídaně", "p(#### Snídaně)"],
    ["#Snídaně", "p(#Snídaně)"],
    [" # Snídaně", "p( # Snídaně)"],
    ["# a\u2028b\n# c", "p(# a\u2028b) h1(c)"],
    ["> a\n>\n>b\nc", "quote(a//b) p(c)"],
    ["- mouka\n* cukr", "ul(mouka; cukr)"],
    ["- mouka\n\n- cukr", "ul(mouka) ul(cukr)"],
    ["3. mouka\n2) cukr\n- sůl", "ol(mouka; cukr) ul(sůl)"],
    ["1.5 kg mouky", "p(1.5 kg mouky)"],
    ["-mouka", "p(-mouka)"],
    ["a\rb\r\nc\n\n d", "p(a/b/c) p( d)"],
    ["Vezmi:\n- síťovku", "p(Vezmi:) ul(síťovku)"],
  ])("parses the blocks of %j", (markup, expected) => expect(outline(markup)).toBe(expected));

  // In "[a]{pink} b]{blue}" the lazy group runs past the first bracket, because pink is no known
  // colour, and closes at the bracket before {blue}.
  it.each([
    ["**a** *b* _c_ ~~d~~ `e`", "strong(a) em(b) em(c) del(d) code(e)"],
    ["[Pozor]{red}", "red(Pozor)"],
    ["[Pozor]{pink}", "[Pozor]{pink}"],
    ["[a]{pink} b]{blue}", "blue(a]{pink} b)"],
    ["[**a** b]{gray}", "gray(strong(a) b)"],
    ["`**x**`", "code(**x**)"],
    ["**`x`**", "strong(code(x))"],
    ["a_b_c", "aem(b)c"],
    ["2 * 3 * 4", "2 em( 3 ) 4"],
    ["**a", "**a"],
    ["~~a", "~~a"],
    ["**a\nb** *c\nd*", "strong(a/b) *c/d*"],
    ["_**y**_", "em(strong(y))"],
    ["<b>a</b> &amp;", "<b>a</b> &amp;"],
  ])("parses the inline formats of %j", (markup, expected) =>
    expect(outline(markup)).toBe(`p(${expected})`),
  );
});

// The line break before "ráno" and the gaps between blocks and items each become one space.
it("strips the markers for a preview", () => {
  const markup = "## Oslava\n\n**Na [sobotu]{red}**\nráno\n- dort\n- `2` svíčky";
  expect(markupToText(markup)).toBe("Oslava Na sobotu ráno dort 2 svíčky");
});
