import { foldSearchText } from "../../../utils/foldSearchText";

/** The searchable fields of an entry. */
export interface SearchNames {
  /** Folded with `foldSearchText`, like `owner`. */
  name: string;
  /** The parent record's name. It counts for matching, but not for ranking. */
  owner?: string;
  done?: boolean;
}

/** Nobody scrolls further; typing another letter is quicker. */
const maxMatches = 50;

/**
 * The entries that contain every word of the query. Names that start with the query rank first,
 * then names with a later word that does, then the rest. Within each rank, done entries come last.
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
