export const richTextColors = [
  { key: "red", label: "Červená" },
  { key: "orange", label: "Oranžová" },
  { key: "green", label: "Zelená" },
  { key: "blue", label: "Modrá" },
  { key: "purple", label: "Fialová" },
  { key: "gray", label: "Šedá" },
] as const;

export type RichTextColor = (typeof richTextColors)[number]["key"];

export const richTextColorKeys: readonly RichTextColor[] = richTextColors.map(({ key }) => key);

/** Maximum markup length of a description or note, in UTF-16 code units. */
export const richTextMaxLength = 2000;
