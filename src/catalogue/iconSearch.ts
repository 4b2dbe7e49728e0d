import { foldSearchText } from "../utils/foldSearchText";

export interface IconSection {
  key: string;
  label: string;
  icons: { emoji: string; stems: string[] }[];
}

function searchWords(text: string): string[] {
  return foldSearchText(text)
    .split(/[^a-z0-9]+/)
    .filter(Boolean);
}

/** Sections are separated by a blank line: "key: label", then an emoji and its stems on each line. */
export function readIconCatalogue(text: string): IconSection[] {
  return text
    .trim()
    .split("\n\n")
    .map((section) => {
      const [heading = "", ...rows] = section.split("\n");
      const [key = "", label = ""] = heading.split(": ");
      const icons = rows.map((row) => {
        const [emoji = ""] = row.trim().split(" ");
        return { emoji, stems: searchWords(row) };
      });
      return { key, label, icons };
    });
}

/** The icons that match every word of the query; all of them for an empty query. */
export function filterIconSections(sections: IconSection[], query: string): IconSection[] {
  const words = searchWords(query);
  if (words.length === 0) return sections;
  const matches = ({ stems }: { stems: string[] }) =>
    words.every((word) => stems.some((stem) => stem.startsWith(word) || word.startsWith(stem)));
  return sections
    .map((section) => ({ ...section, icons: section.icons.filter(matches) }))
    .filter(({ icons }) => icons.length > 0);
}
