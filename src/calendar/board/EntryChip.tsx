import type { ComponentProps } from "react";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { entryKey } from "../entries/entryKinds";
import { entryChipStyle } from "./displayRules";

/** An entry in its colour, for the grids. A tap on it belongs to the cell around it. */
export function EntryChip({
  entry,
  style,
  ...rest
}: { entry: CalendarEntry } & ComponentProps<"span">) {
  return (
    <span
      className={entry.checked ? "cal-chip is-done" : "cal-chip"}
      style={{ ...entryChipStyle(entry), ...style }}
      title={entry.name}
      {...rest}
    >
      {rest.children ?? entry.name}
    </span>
  );
}

const chipsPerCell = 3;

interface CellChipsProps {
  entries: readonly CalendarEntry[];
  chipProps: (entry: CalendarEntry) => ComponentProps<"span"> & { "data-all-day"?: boolean };
}

/** The first entries of a cell, and how many more there are. */
export function CellChips({ entries, chipProps }: CellChipsProps) {
  const more = entries.length - chipsPerCell;
  return (
    <>
      {entries.slice(0, chipsPerCell).map((entry) => (
        <EntryChip key={entryKey(entry)} entry={entry} {...chipProps(entry)} />
      ))}
      {more > 0 && <span className="cal-more">+{more}</span>}
    </>
  );
}
