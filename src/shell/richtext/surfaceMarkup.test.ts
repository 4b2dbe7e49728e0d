/*
 * Tests the conversion between markup and the editor's DOM in both directions. Fixed tables cover
 * HTML from editing and markup that must survive a round trip unchanged. A property test then
 * builds random DOM trees, serialises them, renders the markup again and compares both the look
 * and the second serialisation. The helpers at the top build the elements, and the generators
 * further down use the same element function.
 */
import fc from "fast-check";
import { expect, it } from "vitest";
import { htmlToMarkup, markupToHtml } from "./surfaceMarkup";

/**
 * Takes a tag with an optional class, so "span.md-c-red" makes a span with the class md-c-red.
 */
function element(tag: string, ...children: (Node | string)[]): HTMLElement {
  const [name = "", className = ""] = tag.split(".");
  const made = document.createElement(name);
  made.className = className;
  made.append(...children);
  return made;
}
const surface = (...content: (Node | string)[]) => element("div", ...content);
const written = (markup: string) => surface(markupToHtml(markup));

// HTML that browsers produce after typing, editing commands and joining lines.
it.each([
  ["a bare first line", "Ahoj <b>svet</b>!<p>druhý</p>", "Ahoj **svet**!\n\ndruhý"],
  ["a bare coloured line", 'a <span class="md-c-red">b</span>', "a [b]{red}"],
  ["a list in a paragraph", "a<p><ul><li>b</li><li>c</li></ul><p>d</p></p>", "a\n\n- b\n- c\n\nd"],
  ["a list in a heading", "<h2><ul><li>a</li></ul></h2>", "- a"],
  ["neighbouring lists", "<ul><li>a</li></ul><ul><li>b</li></ul>", "- a\n\n- b"],
  ["empty items", "<ol><li>a</li><li><br></li><li>b</li></ol><ul><li></li></ul>", "1. a\n2. b"],
  ["line breaks in an item", "<ul><li>a\nb<br></li></ul>", "- a\n- b"],
  [
    "headings",
    "<h2>a</h2><div class='md-h md-h3'>b</div><div class='md-h'>c</div>",
    "## a\n\n### b\n\n## c",
  ],
  ["a quote", "<blockquote>a<br><br>b</blockquote>", "> a\n>\n> b"],
  ["empty lines", "<p>a</p><p><br></p><div><br></div><p>b\n</p>", "a\n\nb"],
  ["bold italic", "<b><i>y</i></b> <i><b>y</b></i>", "**_y_** _**y**_"],
  ["italic beside bold", "<b>a</b><i>b</i>", "**a**_b_"],
  ["italic around bold", "<i>a <b>b</b> c</i>", "_a **b** c_"],
  ["italic beside an asterisk", "5 * 3 <i>ks</i>", "5 * 3 _ks_"],
  ["italic beside an underscore", "soubor_a <i>ks</i>", "soubor_a *ks*"],
  ["formats over line breaks", "<i>a\nb</i><b>c<br><br>d</b>", "*a*\n_b_**c**\n\n**d**"],
  ["formats given twice", "<b>a <strong>b</strong></b>", "**a b**"],
  ["formats without text", "a<b> </b>b<i></i>", "a b"],
  ["inline styles", '<span style="font-weight: 650; font-style: italic">a</span>', "_**a**_"],
  [
    "a colour in a colour",
    '<span class="md-c-red">a <font class="md-c-blue">b</font> c</span>',
    "[a ]{red}[b]{blue}[ c]{red}",
  ],
  ["bold in code", "<code>a<b>b</b></code>", "`a`**`b`**"],
  ["non-breaking spaces", "a&nbsp;b&nbsp;", "a b"],
])("reads %s", (_, html, markup) => {
  const content = document.createElement("div");
  content.innerHTML = html;
  expect(htmlToMarkup(content)).toBe(markup);
});

// These strings are already in the form the serialiser writes: "-" for bullets, numbers counting
// from 1, one blank line between blocks. The leading spaces in " - a" must survive, because
// without them the paragraph would come back as a list.
it.each([
  "# a\n\n### b",
  "- a\n- b\n\n- c\n\n1. d\n2. e",
  "> a\n>\n> **b**",
  "2 * 3 * 4",
  " - a\n - b",
  "[**a** b]{gray} ~~c~~ **`**`**",
  "<img src=x onerror=alert(1)> &amp;",
])("round-trips %j", (markup) => expect(htmlToMarkup(written(markup))).toBe(markup));

/**
 * Includes strike and font, which the renderer itself doesn't produce but the serialiser has to
 * understand.
 */
const formats = ["b", "i", "strike", "span.md-c-red", "font.md-c-blue"];
/**
 * Nodes are created inside map, so every generated value gets its own. A DOM node has only one
 * parent, and a shared constant would be moved out of its old place on each append. None of the
 * sample texts contains a marker character, so formats come only from the elements.
 */
const { inline } = fc.letrec<{ inline: Node }>((tie) => ({
  inline: fc.oneof(
    { depthSize: "small" },
    fc.constantFrom("mléko", "a ", "1,5 kg", "<b>", "x\ny").map((text) => new Text(text)),
    fc.constant("br").map((tag) => element(tag)),
    fc
      .tuple(fc.constantFrom(...formats), fc.array(tie("inline"), { maxLength: 3 }))
      .map(([tag, children]) => element(tag, ...children)),
  ),
}));
const line = fc.array(inline, { maxLength: 4 });
/**
 * A bare inline node also counts as a block here, which covers text that lies directly in the
 * surface.
 */
const block = fc.oneof(
  fc
    .tuple(fc.constantFrom("p", "div", "h2", "blockquote"), line)
    .map(([tag, children]) => element(tag, ...children)),
  fc
    .tuple(fc.constantFrom("ul", "ol"), fc.array(line, { maxLength: 3 }))
    .map(([tag, items]) => element(tag, ...items.map((item) => element("li", ...item)))),
  inline,
);

/** Every visible character with its formats. */
function look(node: Node): string[] {
  const parent = node.parentElement;
  if (!(node instanceof Text) || !parent) return [...node.childNodes].flatMap(look);
  const shown = ["b, strong", "i, em", "s, strike"].map((tags) => parent.closest(tags) !== null);
  // closest finds the innermost colour, the one that shows when colours are nested.
  const color = parent.closest("[class^=md-c-]")?.className;
  return [...node.data.replace(/\s/g, "")].map((character) => `${character} ${shown} ${color}`);
}

it("serialises formatted text to markup that renders the same and round-trips", () => {
  fc.assert(
    fc.property(fc.array(block, { maxLength: 4 }), (content) => {
      const typed = surface(...content);
      const markup = htmlToMarkup(typed);
      // The first check catches lost or added formats; the second catches markup that would change
      // each time it is loaded and saved.
      expect(look(written(markup))).toEqual(look(typed));
      expect(htmlToMarkup(written(markup))).toBe(markup);
    }),
    { numRuns: 300 },
  );
});
