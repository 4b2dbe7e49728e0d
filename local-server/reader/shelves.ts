/** Sections of a shop, the icons that suit them, and the words by which their goods are known. */
const shelves: [name: string, icons: string[], words: RegExp][] = [
  ["Ovoce", ["red-apple", "🍎"], /ovoc|jabl|banán|hrušk|jahod|citron|pomeranč|meloun|švestk/],
  ["Zelenina", ["broccoli", "🥦"], /zelenin|mrkev|rajč|cibul|brambor|okurk|papri|celer|petržel/],
  ["Mléčné výrobky", ["glass-of-milk", "🥛"], /mlé[kč]|jogurt|sýr|máslo|smetan|tvaroh|vejce/],
  ["Pečivo", ["bread", "🍞"], /pečiv|chl[eé]b|rohlík|housk|baget/],
  ["Maso a ryby", ["cut-of-meat", "🥩"], /mas[oa]\b|kuřecí|krkovic|klobás|šunk|ryb[ay]|losos/],
  ["Káva a čaj", ["roasted-coffee-bean", "☕"], /káv|čaj|kakao/],
  ["Nápoje", ["cup-with-straw", "🥤"], /nápoj|cola|pivo|víno|limonád|džus|vod[ay]\b/],
  ["Drogerie", ["lotion-bottle", "🧴"], /drogeri|mýdl|šampon|papír|prášek|zubní|plen/],
  ["Koření a omáčky", ["salt", "🧂"], /koření|hořčic|kečup|omáčk|sůl|ocet|olej/],
  ["Pečení", ["cookie", "🥐"], /pečení|mouk|cukr|droždí|čokolád/],
  ["Mražené", ["package", "🧊"], /mraž|zmrzlin|nanuk/],
  ["Pro mazlíčky", ["paw-prints", "🐾"], /mazlíč|granul|kočk|psí|pelíšek/],
  ["Grilování", ["poultry-leg", "🥩"], /gril|uhlí|alobal/],
  ["Zahrada", ["potted-plant", "🌸"], /zahrad|zemin|hnojiv|semínk/],
];

export const shelfOf = (name: string) =>
  shelves.find(([, , words]) => words.test(name.toLowerCase()));

export const isSameCategory = (one: string, other: string) =>
  one.toLowerCase() === other.toLowerCase() ||
  (shelfOf(one) !== undefined && shelfOf(one) === shelfOf(other));
