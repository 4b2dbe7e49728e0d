import { foldSearchText } from "../../../utils/foldSearchText";

/** What an entry is found by. */
export interface SearchNames {
  /** Folded, as the owner is. */
  name: string;
  /** The name of what it belongs to, which helps to find it but says less about it. */
  owner?: string;
  done?: boolean;
}

/** More than anybody reads through: another letter brings the right ones up. */
const maxMatches = 50;

/**
 * The entries whose names hold every word of the query. First come those whose own name begins with
 * the query, then those where a later word does, then the rest; in each, what is done comes last.
 */
export function bestMatches<Entry>(
  entries: readonly Entry[],
  query: string,
  namesOf: (entry: Entry) => SearchNames,
): readonly Entry[] {
  const searched = foldSearchText(query).trim();
  if (!searched) return entries;
  const words = searched.split(/\s+/);
  const found: { entry: Entry; distance: number }[] = [];
  for (const entry of entries) {
    const names = namesOf(entry);
    if (words.every((word) => names.name.includes(word) || names.owner?.includes(word))) {
      found.push({ entry, distance: distanceTo(names, searched) });
    }
  }
  return found
    .sort((a, b) => a.distance - b.distance)
    .slice(0, maxMatches)
    .map(({ entry }) => entry);
}

function distanceTo({ name, done }: SearchNames, searched: string): number {
  const place = ` ${name}`.indexOf(` ${searched}`);
  return (place === 0 ? 0 : place > 0 ? 2 : 4) + (done ? 1 : 0);
}
