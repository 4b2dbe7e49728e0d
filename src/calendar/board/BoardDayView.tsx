/*
 * Draws one day as an optional all-day section above a scrolling column of hours. The day's
 * entries come from byDay under the local date key, pass through taskEntries and are split once;
 * the timed ones are then grouped by hour, and an hour also repeats the entries still running from
 * earlier. A tap on an hour label reports its slot through onSelect, while the buttons inside an
 * entry go to actions.
 */
import { useRef } from "react";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { entriesByHour, splitAllDayEntries, timedSpanHours } from "../../lists/dates/entrySpans";
import { RowLead } from "../../lists/rows/rowParts";
import { hourLabel } from "../../utils/calendarDays";
import { toLocalDateInput } from "../../utils/localTime";
import { emptyDay } from "../entries/dayMap";
import { entryKey, taskEntries } from "../entries/entryKinds";
import { slotKey } from "../tasks/slots";
import { useStartOffset } from "./useStartOffset";
import "./BoardDayView.css";
import {
  cellShade,
  entryChipStyle,
  entryListText,
  entryRangeLabel,
  firstVisibleHour,
} from "./displayRules";
import { type EntryActions, ShowInListButton } from "./EntryRow";
import type { PeriodViewProps } from "./viewProps";

interface BoardDayViewProps extends PeriodViewProps {
  /**
   * Applies to the row of the hour an entry is grouped under; all-day and continued rows leave the
   * list name out.
   */
  showListName: boolean;
  actions: Omit<EntryActions, "toggle">;
}

/**
 * Tells whether an entry begun in an earlier hour still runs in this one. A span from 9.5 to 11
 * gives false for hour 9, its starting hour, true for 10, and false for 11 because the end is
 * exclusive. An entry with a null span continues nowhere.
 */
function continuesAt(entry: CalendarEntry, hour: number): boolean {
  const span = timedSpanHours(entry);
  return span !== null && hour > Math.floor(span.start) && hour < span.end;
}

export function BoardDayView(props: BoardDayViewProps) {
  const { date, byDay, marks, onSelect, showListName, actions } = props;
  const key = toLocalDateInput(date);
  const day = byDay.get(key) ?? emptyDay;
  const { allDay, timed } = splitAllDayEntries(taskEntries(day.events));

  const scroller = useRef<HTMLDivElement>(null);
  // firstVisibleHour serves as an index into the rendered .cal-hour rows, so it lands on the right
  // hour only while entriesByHour yields one row per hour, in order from 0. If there is no such
  // row, top is undefined and the scroller stays where it is.
  useStartOffset(scroller, (body) => {
    body.scrollTo({
      top: body.querySelectorAll<HTMLElement>(".cal-hour")[firstVisibleHour]?.offsetTop,
    });
  });

  return (
    <div className={key === marks.today ? "cal-day is-today" : "cal-day"} {...cellShade(day)}>
      {allDay.length > 0 && (
        <section className="cal-day__all-day" aria-label="Celý den">
          <span className="cal-day__label" aria-hidden>
            Celý den
          </span>
          <div className="cal-day__entries">
            {allDay.map((entry) => (
              <div key={entryKey(entry)} {...eventProps(entry)} title={entry.name}>
                <EventName entry={entry} onOpen={actions.open} />
                <ShowInListButton entry={entry} onPress={actions.showInList} />
              </div>
            ))}
          </div>
        </section>
      )}
      <div ref={scroller} className="cal-body" data-own-scroll>
        {entriesByHour(timed).map(({ hour, items }) => {
          // The same slot marks and reports the row: its slotKey is compared with marks.selected
          // and looked up in marks.pickedCells, and a tap on the label hands over the slot itself.
          const slot = { day: date, hour };
          return (
            <div
              key={hour}
              className={marks.selected === slotKey(slot) ? "cal-hour is-selected" : "cal-hour"}
              {...cellShade({}, { picked: marks.pickedCells.has(slotKey(slot)) })}
            >
              <button type="button" className="cal-day__label" onClick={() => onSelect(slot)}>
                {hourLabel(hour)}
              </button>
              <div className="cal-day__entries">
                {timed
                  .filter((entry) => continuesAt(entry, hour))
                  .map((entry) => (
                    <div key={entryKey(entry)} {...eventProps(entry)} data-continues>
                      <EventName entry={entry} onOpen={actions.open} continues />
                    </div>
                  ))}
                {items.map((entry) => (
                  <div key={entryKey(entry)} {...eventProps(entry)}>
                    <RowLead item={entry} />
                    <div className="cal-event__text">
                      <EventName entry={entry} onOpen={actions.open} />
                      <p className="item-meta">
                        <span className="qty">{entryRangeLabel(entry)}</span>
                        {showListName && (
                          <span className="cal-list-name">{entryListText(entry)}</span>
                        )}
                      </p>
                    </div>
                    <ShowInListButton entry={entry} onPress={actions.showInList} />
                  </div>
                ))}
              </div>
            </div>
          );
        })}
      </div>
    </div>
  );
}

const eventProps = (entry: CalendarEntry) => ({
  className: entry.checked ? "cal-event link-card is-done" : "cal-event link-card",
  style: entryChipStyle(entry),
});

interface EventNameProps {
  entry: CalendarEntry;
  continues?: boolean;
  onOpen: EntryActions["open"];
}

/**
 * The visible text is the plain name in both cases. A continued row differs only in its
 * aria-label, which keeps a screen reader from announcing it as another entry.
 */
function EventName({ entry, continues, onOpen }: EventNameProps) {
  return (
    <button
      type="button"
      className="cal-event__name card-link"
      aria-label={continues ? `${entry.name} (pokračuje)` : undefined}
      onClick={() => onOpen(entry)}
    >
      {entry.name}
    </button>
  );
}
