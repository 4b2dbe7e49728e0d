import { CalendarDays } from "lucide-react";
import { type CalendarEntry, entryColor } from "../../lists/dates/calendarEntry";
import { entriesInRange } from "../../lists/dates/entrySpans";
import { PulseIcon } from "../../shell/ds/PulseIcon";
import { addMonths, startOfMonth } from "../../utils/calendarDays";
import { formatDayMonth } from "../../utils/czechFormats";
import { entryKey, isDeviceCalendarItem, isListItemEntry } from "../entries/entryKinds";
import { entryTimeText } from "./calendarLayout";
import type { OnEntry } from "./parts";

interface CalendarListProps {
  cursor: Date;
  events: readonly CalendarEntry[];
  onOpen: OnEntry;
  onOpenInList: OnEntry;
}

export function CalendarList({ cursor, events, onOpen, onOpenInList }: CalendarListProps) {
  const rows = entriesInRange(events, startOfMonth(cursor), addMonths(cursor, 1));
  if (!rows.length) {
    return (
      <div className="ds-empty">
        <PulseIcon icon={<CalendarDays />} />V tomto měsíci nic s termínem.
      </div>
    );
  }
  return (
    <div className="ds-column ds-rows desk-calendar__list">
      {rows.map((entry) => (
        <div key={entryKey(entry)} className={`ds-row ${entry.checked ? "ds-row--done" : ""}`}>
          <span className="desk-calendar__date">{formatDayMonth(entry.occurAt, true)}</span>
          <span className="desk-calendar__time ds-muted">{entryTimeText(entry) ?? "celý den"}</span>
          <span className="ds-dot" style={{ "--dot": entryColor(entry) }} />
          <button type="button" className="ds-row__name" onClick={() => onOpen(entry)}>
            {entry.name}
          </button>
          {isDeviceCalendarItem(entry) && <span className="ds-muted">{entry.listName}</span>}
          {isListItemEntry(entry) && entry.listName && (
            <button
              type="button"
              className="ds-button ds-button--quiet"
              title="Ukázat v košíku"
              onClick={() => onOpenInList(entry)}
            >
              <span className="ds-ellipsis">{entry.listName}</span>
            </button>
          )}
        </div>
      ))}
    </div>
  );
}
