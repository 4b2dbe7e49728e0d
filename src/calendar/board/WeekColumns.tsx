import { type MouseEvent, memo } from "react";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { entriesByHour, isAllDayEntry, timedSpanHours } from "../../lists/dates/entrySpans";
import { addDays, isoWeekNumber } from "../../utils/calendarDays";
import { formatLongWeekdayDate, formatTime } from "../../utils/czechFormats";
import { weekdayShortNames } from "../../utils/czechNames";
import { toLocalDateInput } from "../../utils/localTime";
import { emptyDay } from "../entries/dayMap";
import { entryKey, taskEntries } from "../entries/entryKinds";
import { spanColumns } from "../entries/weekLayout";
import { weekRangeLabel } from "./calendarViews";
import { cellShade, entryRangeLabel } from "./displayRules";
import { CellChips, EntryChip } from "./EntryChip";
import { mondayAt } from "./stripGeometry";
import type { PeriodViewProps } from "./viewProps";

export const hourHeight = 32;

type Lanes = ReadonlyMap<string, readonly (CalendarEntry | null)[]>;

interface DayProps extends Omit<PeriodViewProps, "date"> {
  day: Date;
}

/** The seven days of one week of the strip. */
export const WeekColumns = memo(function WeekColumns(
  props: PeriodViewProps & { index: number; lanes: Lanes },
) {
  const { date, index, lanes, ...shared } = props;
  const monday = mondayAt(date, index);
  const days = weekdayShortNames.map((name, weekday) => ({ name, day: addDays(monday, weekday) }));
  return (
    <section
      className="cal-week"
      style={{ left: `calc(var(--hour-column) + ${index} * var(--week-size))` }}
      aria-label={`Týden ${isoWeekNumber(monday)}: ${weekRangeLabel(monday)}`}
    >
      <div className="cal-week__heads">
        {days.map(({ name, day }) => (
          <DayHead key={name} {...{ name, day, lanes }} {...shared} />
        ))}
      </div>
      <div className="cal-week__columns">
        {days.map(({ name, day }) => (
          <HourColumn key={name} day={day} {...shared} />
        ))}
      </div>
    </section>
  );
});

/** The day's name and its all-day lanes; a tap on either means the whole day. */
function DayHead(props: DayProps & { name: string; lanes: Lanes }) {
  const { name, day, lanes, byDay, marks, onSelect } = props;
  const key = toLocalDateInput(day);
  const isMonday = day.getDay() === 1;
  const [before, after] = [-1, 1].map((step) => lanes.get(toLocalDateInput(addDays(day, step))));
  const classes = [
    "cal-week__head",
    key === marks.today && "is-today",
    key === marks.selected && "is-selected",
  ];
  return (
    <button
      type="button"
      className={classes.filter(Boolean).join(" ")}
      aria-label={formatLongWeekdayDate(day)}
      {...cellShade(byDay.get(key) ?? emptyDay, { picked: marks.pickedCells.has(key) })}
      onClick={() => onSelect({ day, hour: null })}
    >
      {isMonday && (
        <span className="cal-week__number" title={`Týden ${isoWeekNumber(day)}`}>
          {isoWeekNumber(day)}
        </span>
      )}
      <span className="cal-week__weekday">{name}</span>
      <span className="cal-day-number">{day.getDate()}</span>
      <span className="cal-week__lanes">
        {lanes.get(key)?.map((entry, lane) => {
          if (!entry) return null;
          const continued = before?.[lane] === entry;
          return (
            <EntryChip
              key={entryKey(entry)}
              entry={entry}
              style={{ gridRow: lane + 1 }}
              data-joins-left={continued}
              data-joins-right={after?.[lane] === entry}
            >
              {continued && !isMonday ? "" : entry.name}
            </EntryChip>
          );
        })}
      </span>
    </button>
  );
}

/** Only cells with something in them are elements; the hour of a tap is read from its position. */
function HourColumn({ day, byDay, marks, onSelect }: DayProps) {
  const key = toLocalDateInput(day);
  const calendarDay = byDay.get(key) ?? emptyDay;
  const timed = taskEntries(calendarDay.events)
    .filter((entry) => !isAllDayEntry(entry))
    .map((entry) => ({ entry, span: timedSpanHours(entry) }));
  const { spans, spanCols } = spanColumns(
    timed.flatMap(({ entry, span }) => (span ? { entry, ...span } : [])),
  );
  const hours = entriesByHour(timed.flatMap(({ entry, span }) => (span ? [] : entry)));

  const select = ({ target, currentTarget, clientY }: MouseEvent) => {
    const spanHour = (target as HTMLElement).dataset.hour;
    const position = (clientY - currentTarget.getBoundingClientRect().top) / hourHeight;
    onSelect({ day, hour: Math.min(23, Math.max(0, Math.floor(Number(spanHour ?? position)))) });
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the day's head and the day view serve the keyboard
    // biome-ignore lint/a11y/useKeyWithClickEvents: see above
    <div
      className={key === marks.today ? "cal-week__column is-today" : "cal-week__column"}
      data-day={key}
      {...cellShade(calendarDay, { light: true })}
      onClick={select}
    >
      {hours.map(({ hour, items }) => {
        const cell = `${key}@${hour}`;
        const [picked, isSelected] = [marks.pickedCells.has(cell), marks.selected === cell];
        if (!items.length && !picked && !isSelected) return null;
        return (
          <div
            key={hour}
            className={isSelected ? "cal-week__cell is-selected" : "cal-week__cell"}
            {...cellShade({}, { picked })}
            style={{ top: hour * hourHeight }}
          >
            <CellChips
              entries={items}
              chipProps={({ occurAt, name }) => ({ title: `${formatTime(occurAt)} ${name}` })}
            />
          </div>
        );
      })}
      {spans.map(({ entry, start, end, col }) => (
        <EntryChip
          key={entryKey(entry)}
          entry={entry}
          title={`${entryRangeLabel(entry)} ${entry.name}`}
          data-hour={start}
          style={{
            top: start * hourHeight,
            height: (end - start) * hourHeight - 2,
            left: `${(100 * col) / spanCols}%`,
            width: `calc(${100 / spanCols}% - 3px)`,
          }}
        />
      ))}
    </div>
  );
}
