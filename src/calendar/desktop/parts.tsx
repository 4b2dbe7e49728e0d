import { type CalendarEntry, entryColor } from "../../lists/dates/calendarEntry";
import { capitalize } from "../../utils/capitalize";
import { weekdayShortNames } from "../../utils/czechNames";
import "./parts.css";

export type OnEntry = (entry: CalendarEntry) => void;

export const weekdayHeads = weekdayShortNames.map(capitalize);

interface CalendarEventChipProps {
  item: CalendarEntry;
  onOpen: OnEntry;
  /** For the parts of a bar over several days. */
  joinsBefore?: boolean;
  joinsAfter?: boolean;
  showsName?: boolean;
}

export function CalendarEventChip(props: CalendarEventChipProps) {
  const { item, onOpen, joinsBefore, joinsAfter, showsName = true } = props;
  const classes = [
    "desk-event",
    item.checked && "is-done",
    joinsBefore && "desk-event--from",
    joinsAfter && "desk-event--on",
  ];
  return (
    <button
      type="button"
      className={classes.filter(Boolean).join(" ")}
      style={{ "--dot": entryColor(item) }}
      title={item.name}
      aria-label={item.name}
      onClick={() => onOpen(item)}
    >
      <span className="desk-event-name">{showsName && item.name}</span>
    </button>
  );
}
