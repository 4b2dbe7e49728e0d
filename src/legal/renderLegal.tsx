/*
 * Turns a legal document into React elements, section by section, with a small parser for bold
 * text and links. Each section is laid out in a fixed order: heading, paragraphs, storage
 * inventory, list, closing paragraphs. Every paragraph and list text passes through the same
 * inline parser, while headings and labels are printed as they are. The locale affects only the
 * inventory rows, because the document passed in is already in one language.
 */
import type { ReactNode } from "react";
import type { LegalDocument, LegalSection } from "./legalDocument";
import { storageInventoryRows } from "./storageInventory";

/** Renders a document's sections. Its markup becomes elements, never HTML. */
export function renderLegal({ doc, locale = "cs" }: { doc?: LegalDocument; locale?: string }) {
  // A missing document or one without sections gives undefined, which React renders as nothing.
  return doc?.sections?.map((section) => (
    <Section key={section.title} section={section} locale={locale} />
  ));
}

/**
 * Lays out one section and leaves out every part that the section does not define.
 */
function Section({ section, locale }: { section: LegalSection; locale: string }) {
  // The default empty array lets the length check below work for sections without a list.
  const { title, paragraphs, storedDataList, list = [], afterList } = section;
  // The list is guarded by a comparison, not by its bare length, because React would print a 0.
  // The guard also avoids an empty ul element. Inventory rows are keyed by their storage key, so
  // those must be unique, while list items can use their index because the texts never reorder.
  return (
    <section>
      <h2>{title}</h2>
      {paragraphs?.map(paragraph)}
      {storedDataList && (
        <ul>
          {storageInventoryRows(locale).map(({ key, what, why, retention }) => (
            <li key={key}>
              <b>{what}</b> (<code>{key}</code>) — {why}. {retention}.
            </li>
          ))}
        </ul>
      )}
      {list.length > 0 && (
        <ul>
          {list.map((item, index) =>
            typeof item === "string" ? (
              <li key={index}>{inline(item)}</li>
            ) : (
              <li key={index}>
                <b>{item.label}</b>
                {item.text && <> — {inline(item.text)}</>}
              </li>
            ),
          )}
        </ul>
      )}
      {afterList?.map(paragraph)}
    </section>
  );
}

/**
 * An empty text is returned as it is and leaves no p element. The signature matches the callback
 * of map, so it is passed directly for both the opening and the closing paragraphs.
 */
const paragraph = (text: string, index: number) => text && <p key={index}>{inline(text)}</p>;

/**
 * The outer capture group makes split keep the matched pieces: "a **b** <i>" becomes "a ", "**b**"
 * and " <i>". It has to stay the only capturing group, since another one would add its own pieces
 * to the result. Bold needs at least one character other than an asterisk inside, which is why
 * "****" remains text.
 */
const markup = /(\*\*[^*]+\*\*|\[[^\]]+\]\([^)]+\))/;
/**
 * Anchored at both ends, so it accepts a piece only if the whole of it is a link. For
 * "[m](mailto:a@b)" the groups are "m" and "mailto:a@b". A closing parenthesis ends the address,
 * so an address cannot contain one.
 */
const link = /^\[([^\]]+)\]\(([^)]+)\)$/;

/**
 * Markup does not nest: the inside of a bold piece and the label of a link are printed as plain
 * text.
 */
function inline(text: string): ReactNode[] {
  return text.split(markup).map((piece, index) => {
    // Cuts two asterisks from each end, so "**b**" gives "b".
    if (/^\*\*.+\*\*$/.test(piece)) return <b key={index}>{piece.slice(2, -2)}</b>;
    // For a piece that is not a link exec returns null, and the empty array leaves both names
    // undefined.
    const [, label, href] = link.exec(piece) ?? [];
    // Plain text goes back as a string, which React escapes, so "<i>" in a document shows up as
    // characters. Strings in an array need no key.
    if (!href) return piece;
    // Matches both http and https. For a mailto address the value is false, and spreading false
    // adds no attributes, so such a link does not open a new tab.
    const newTab = href.startsWith("http") && { target: "_blank", rel: "noopener noreferrer" };
    return (
      // "external" keeps Framework7's router from taking the click.
      <a key={index} className="external" href={href} {...newTab}>
        {label}
      </a>
    );
  });
}
