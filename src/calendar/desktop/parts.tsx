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
  /** How many days the name may run along; 0 leaves it out. */
  nameDays?: number;
  tabIndex?: number;
}

export function CalendarEventChip(props: CalendarEventChipProps) {
  const { item, onOpen, joinsBefore, joinsAfter, nameDays = 1, tabIndex } = props;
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
      style={{ "--dot": entryColor(item), "--name-days": nameDays }}
      title={item.name}
      aria-label={item.name}
      tabIndex={tabIndex}
      onClick={() => onOpen(item)}
    >
      <span className="desk-event-name">{nameDays > 0 && item.name}</span>
    </button>
  );
}
