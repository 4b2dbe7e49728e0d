import type { ServerId } from "./types";

let collator: Intl.Collator | undefined;

/** Text in the order of the Czech alphabet. */
export function compareCzech(a: string, b: string): number {
  // At module level, it would delay the first page, even where nothing is to be sorted.
  collator ??= new Intl.Collator("cs");
  return collator.compare(a, b);
}

interface Named {
  name?: string;
  serverId?: ServerId;
}

/** The order in which folders, shops, places and the like are shown. */
export function sortByName<Row extends Named>(rows: readonly Row[]): Row[] {
  return [...rows].sort(
    (a, b) =>
      compareCzech(a.name ?? "", b.name ?? "") || Number(a.serverId ?? 0) - Number(b.serverId ?? 0),
  );
}
