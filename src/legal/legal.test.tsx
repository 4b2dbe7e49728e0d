/*
 * These tests pin down the rendered markup, the dated label, the matching shape of the Czech and
 * English texts, and the storage disclosure. The rendering cases go through the public entry point
 * to static HTML, so the inline parser is exercised without being exported. The parity and
 * disclosure tests work on the real documents and the real source text instead of fixtures.
 * Editing a legal text or adding a storage key can therefore fail here with no rendering change at
 * all.
 */
import { renderToStaticMarkup } from "react-dom/server";
import { expect, it } from "vitest";
import { type LegalDocument, type LegalSection, privacyUpdatedLabel } from "./legalDocument";
import { privacyPolicy } from "./privacyPolicy";
import { renderLegal } from "./renderLegal";
import { storageInventoryRows } from "./storageInventory";
import { termsOfUse } from "./termsOfUse";

// Each row pairs a section without its title with the exact HTML expected after the heading. The
// rows fix the edge cases: raw angle brackets come out escaped, "****" and an unclosed "**" stay
// literal, mailto links open in place while https links get a new tab, an empty item text drops
// the dash, and an empty list or paragraph leaves no element behind.
it.each<[Omit<LegalSection, "title">, string]>([
  [{ paragraphs: ["a **b** <i>"] }, "<p>a <b>b</b> &lt;i&gt;</p>"],
  [{ paragraphs: ["****", "a **b"] }, "<p>****</p><p>a **b</p>"],
  [{ afterList: ["[m](mailto:a@b)"] }, '<p><a class="external" href="mailto:a@b">m</a></p>'],
  [
    { list: ["[w](https://a)"] },
    '<ul><li><a class="external" href="https://a" target="_blank" rel="noopener noreferrer">w</a></li></ul>',
  ],
  [{ list: [{ label: "L", text: "t" }] }, "<ul><li><b>L</b> — t</li></ul>"],
  [{ list: [{ label: "L", text: "" }] }, "<ul><li><b>L</b></li></ul>"],
  [{ list: [], paragraphs: [""] }, ""],
])("renders %j", (section, html) => {
  // The title is required by the type but the same for every row, so it is supplied here and the
  // rows can leave it out.
  const doc = { title: "", subtitle: "", sections: [{ title: "T", ...section }] };
  // The renderer is called as a plain function, and the array it returns is itself a valid React
  // node. The comparison covers the whole string, so a changed attribute order or an extra wrapper
  // also fails.
  expect(renderToStaticMarkup(renderLegal({ doc }))).toBe(`<section><h2>T</h2>${html}</section>`);
});

it("words the date for each language and refuses a malformed one", () => {
  // The leading zeros of "03" and "07" must disappear, which works because the parts are turned
  // into numbers before being printed.
  expect(privacyUpdatedLabel("cs", "2026-03-07")).toBe("Naposledy aktualizováno: 7. 3. 2026");
  // With no day given, this checks the current privacy date, so the expected text has to move
  // whenever that constant does. "en-GB" also shows that a region suffix still selects English.
  expect(privacyUpdatedLabel("en-GB")).toBe("Last updated: 27 Dec 2026");
  // Two parts leave the day undefined, and the message must quote the rejected value.
  expect(() => privacyUpdatedLabel("cs", "2026-11")).toThrow("got: 2026-11");
});

// Both documents pass through the same check, and the English title names the case in the test
// report.
it.each([privacyPolicy, termsOfUse])("keeps both languages of $en.title parallel", ({ cs, en }) => {
  // Reduces a document to one row per section: the leading number of its title and the lengths of
  // its three text arrays. Section 5 of the privacy policy becomes [5, 1, 7, 1], and a section
  // with a single paragraph and nothing else becomes [1, 1, undefined, undefined]. Wording, labels
  // and the storage flag do not take part, so equal outlines say nothing about equal meaning.
  const outline = ({ sections = [] }: LegalDocument) =>
    sections.map(({ title, paragraphs, list, afterList }) => [
      Number.parseInt(title, 10),
      paragraphs?.length,
      list?.length,
      afterList?.length,
    ]);
  // Sections are compared in order, so one that is added, moved or renumbered in a single language
  // fails, as does a list item present in only one of them.
  expect(outline(en)).toEqual(outline(cs));
});

it("discloses every storage key that the source names", () => {
  // Vite expands this glob at build time, which is why the patterns and options are written as
  // literals. The raw query yields each module's text without running it, and the eager option
  // makes the texts available synchronously. Test files are excluded so that the names expected
  // below do not count as uses.
  const sources = import.meta.glob<string>(["../**/*.{ts,tsx}", "!../**/*.test.*"], {
    query: "?raw",
    import: "default",
    eager: true,
  });
  // Only whole double-quoted strings made of one of the two prefixes and word characters are
  // found. The lookarounds keep the quotes out of the match, and a file with no match contributes
  // an empty array instead of null. A key built in a template literal is not picked up.
  const keys = Object.values(sources).flatMap(
    (source) => source.match(/(?<=")(zelvio|kvelo)_\w+(?=")/g) ?? [],
  );
  // One inventory row may stand for several keys joined by a comma and a space, so each row is
  // split back into separate entries.
  const listed = storageInventoryRows().flatMap(({ key }) => key.split(", "));
  // A trailing asterisk makes an entry a prefix: "kvelo_a_*" covers "kvelo_a_1" but not "kvelo_b".
  // Without the asterisk the names must be identical.
  const covers = (entry: string, key: string) =>
    entry.endsWith("*") ? key.startsWith(entry.slice(0, -1)) : entry === key;
  // The set collapses a key used in several files into one entry. The comparison below is exact
  // both ways: a new key missing from the inventory fails, and so does an exception that has since
  // been listed or is no longer named in the source.
  const undisclosed = new Set(keys.filter((key) => !listed.some((entry) => covers(entry, key))));
  // Three Web Locks, a key that is only removed, and one that is only read.
  expect(undisclosed).toEqual(
    new Set([
      "zelvio_sync_walk",
      "zelvio_leading_tab",
      "zelvio_stored_data",
      "zelvio_mobile_v2",
      "zelvio_explorer_frequency",
    ]),
  );
});
