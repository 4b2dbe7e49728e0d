import type { ServerId } from "./types";

const czech = new Intl.Collator("cs");

interface Named {
  name?: string;
  serverId?: ServerId;
}

/** The order in which folders, shops, places and the like are shown. */
export function sortByName<Row extends Named>(rows: readonly Row[]): Row[] {
  return [...rows].sort(
    (a, b) =>
      czech.compare(a.name ?? "", b.name ?? "") ||
      Number(a.serverId ?? 0) - Number(b.serverId ?? 0),
  );
}
