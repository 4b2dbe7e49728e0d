/*
 * Tests the lower-cased category name against a table of word stems, from the top down, and takes
 * the icon of the first row that matches. A stem may sit anywhere in the name. Null, an empty name
 * and one that fits no row give "package".
 */
import type { PictureName } from "./pictureNames";

/**
 * Order matters: "Sladké pečivo" holds both "pečiv" and "sladk", and becomes "bread" only because
 * that row stands above "canned-food". Stems must be in lower case.
 */
const categoryIconRules: [icon: PictureName, stems: RegExp][] = [
  ["red-apple", /ovoc|jablk|banán|hrozn|jahod|citr|meloun|avokád/],
  ["broccoli", /zelenin|mrkv|rajč|cibul|brambor|houb|paprik|salát|kukuřic|brokolic/],
  ["glass-of-milk", /mléč|mlék|jogurt|sýr|tvaroh|másl|vejc|vajíč/],
  ["bread", /pečiv|chl|rohlík|housk|baget|croissant|preclík|koláč|dort|sušenk|koblih/],
  ["cut-of-meat", /maso|ryb|kuř|hovězí|vepř|slanin|klobás|šunk|uzenin/],
  ["cup-with-straw", /nápoj|voda|džus|káv|čaj|pivo|vín|limonád|cola/],
  ["lotion-bottle", /drogeri|mýdl|šampon|zubní|toaletní|papír|prášek|čist|hygien/],
  ["canned-food", /těstovin|špaget|rýž|konzerv|med|sůl|koření|cukr|mouk|sladk|čokolád|bonbon/],
  ["baby-bottle", /dětsk|kojen|plen/],
  ["paw-prints", /mazlíč|pes|kočk|zvíř/],
];

/** A new category's icon, guessed from its name. */
export function iconForCategoryName(name: string | null | undefined): PictureName {
  const text = name?.toLowerCase() ?? "";
  const rule = categoryIconRules.find(([, stems]) => stems.test(text));
  return rule?.[0] ?? "package";
}
