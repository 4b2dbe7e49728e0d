/*
 * Renders a calendar entry as a list row in the look of the item rows, with the lead and meta
 * supplied by the caller. The main button runs onPress, and a separate button beside it asks to
 * show the entry in its list. ShowInListButton is also used on its own by the day view.
 */
import type { ReactNode } from "react";
import { cycleKindColor, isCycleEntry } from "../../cycle/cycleEntries";
import { type CalendarEntry, entryColor } from "../../lists/dates/calendarEntry";
import "../../lists/rows/ItemRow.css";
import { ItemStageChip } from "../../lists/rows/ItemStageChip";
import { ChevronRightIcon } from "../../shell/icons";
import { basketId } from "../../state/listConstants";
import { isDeviceCalendarItem } from "../entries/entryKinds";
import "./EntryRow.css";

export interface EntryActions {
  open: (entry: CalendarEntry) => void;
  toggle: (entry: CalendarEntry) => void;
  showInList: (entry: CalendarEntry) => void;
}

interface EntryRowProps {
  entry: CalendarEntry;
  lead: ReactNode;
  meta: ReactNode;
  /** Names what a tap on the row does. */
  label: string;
  /** Shows the tick ring. */
  ticks?: boolean;
  /** Tints the row in the entry's colour. */
  tinted?: boolean;
  onPress: () => void;
  onShowInList: EntryActions["showInList"];
}

/** An entry in the look of an item row. */
export function EntryRow(props: EntryRowProps) {
  // label becomes the main button's accessible name, replacing the entry name and stage chip
  // inside it, so it has to make sense alone. An empty meta drops its whole paragraph.
  const { entry, lead, meta, label, ticks, tinted, onPress, onShowInList } = props;
  const isCycle = isCycleEntry(entry);
  // The cycle look takes precedence over the tint, and a tint needs a listColor. An entry without
  // one stays plain even when tinted is passed.
  const classes = [
    "item-row cal-row link-card",
    entry.checked && "is-done",
    ticks && "can-tick",
    isCycle ? "is-cycle" : tinted && entry.listColor && "is-tinted",
  ];
  return (
    <li
      className={classes.filter(Boolean).join(" ")}
      style={{ "--item-color": isCycle ? cycleKindColor(entry.cycleKind) : entryColor(entry) }}
    >
      {lead}
      <div className="item-body">
        <button type="button" className="item-name card-link" aria-label={label} onClick={onPress}>
          {entry.name}
          <ItemStageChip item={entry} />
        </button>
        {meta && <p className="item-meta">{meta}</p>}
      </div>
      <ShowInListButton entry={entry} onPress={onShowInList} />
    </li>
  );
}

function entryListLabel(entry: CalendarEntry): string {
  // Tested first, so a cycle entry gets this label whatever its listName holds.
  if (isCycleEntry(entry)) return "cyklus";
  return entry.listName || (entry.listId === basketId ? "Seznam" : "košík");
}

interface ShowInListButtonProps {
  entry: CalendarEntry;
  onPress: EntryActions["showInList"];
}

/**
 * Decides by itself whether there is a list to go to, so callers render it for any entry without
 * checking. Its only content is an icon, which is why the label is given both to screen readers
 * and as a tooltip.
 */
export function ShowInListButton({ entry, onPress }: ShowInListButtonProps) {
  if (isDeviceCalendarItem(entry)) return null;
  const label = `Ukázat v ${entryListLabel(entry)}`;
  return (
    <button
      type="button"
      className="cal-show-in-list"
      aria-label={label}
      title={label}
      onClick={() => onPress(entry)}
    >
      <ChevronRightIcon />
    </button>
  );
}
