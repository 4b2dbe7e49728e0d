/*
 * Renders one week of the scrolling strip: a row of day headers with all-day bars above seven
 * columns of timed blocks. `WeekColumns` turns its index into a Monday and passes the same day
 * maps, marks and `onSelect` to `DayHead` and `HourColumn`. Headers select a whole day with a null
 * hour, while columns select an hour computed from the tap. The component is memoized with a
 * shallow comparison, so props that keep their identity spare a week from rendering again.
 */
import { type MouseEvent, memo } from "react";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { addDays, isoWeekday, isoWeekNumber } from "../../utils/calendarDays";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { weekdayShortNames } from "../../utils/czechNames";
import { toLocalDateInput } from "../../utils/localTime";
import { emptyDay } from "../entries/dayMap";
import { entryKey, taskEntries } from "../entries/entryKinds";
import { weekRangeLabel } from "./calendarViews";
import { cellShade, entryRangeLabel, hoursOfDay } from "./displayRules";
import { CellChips, EntryChip } from "./EntryChip";
import { layOutHours } from "./hourLayout";
import { mondayAt } from "./stripGeometry";
import type { PeriodViewProps } from "./viewProps";

/**
 * Pixels per hour, used both to place blocks and to turn a tap back into an hour, so the two must
 * share it. A full column spans 24 * 32 = 768 pixels.
 */
export const hourHeight = 32;

/**
 * Keyed by day key. The array index is the lane, and null keeps a lane empty so that the bars
 * below it hold their row.
 */
type Lanes = ReadonlyMap<string, readonly (CalendarEntry | null)[]>;

/**
 * The strip's centre `date` is left out so that it can't be mistaken for the column's own `day`.
 */
interface DayProps extends Omit<PeriodViewProps, "date"> {
  day: Date;
}

/** The seven days of one week of the strip. */
export const WeekColumns = memo(function WeekColumns(
  props: PeriodViewProps & { index: number; lanes: Lanes; isInView: boolean },
) {
  // `date` is the centre of the strip, not a day of this week, so it stays out of `shared`.
  const { date, index, lanes, isInView, ...shared } = props;
  const monday = mondayAt(date, index);
  // Index 0 of the names falls on Monday, so the array must list the weekdays from Monday on.
  const days = weekdayShortNames.map((name, weekday) => ({ name, day: addDays(monday, weekday) }));
  return (
    <section
      className="cal-week"
      style={{ left: `calc(var(--hour-column) + ${index} * var(--week-size))` }}
      aria-label={`Týden ${isoWeekNumber(monday)}: ${weekRangeLabel(monday)}`}
      aria-hidden={!isInView}
    >
      <div className="cal-week__heads">
        {days.map(({ name, day }) => (
          <DayHead key={name} {...{ name, day, lanes, isInView }} {...shared} />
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

/** The day's header with its all-day lanes; a tap selects the whole day. */
function DayHead(props: DayProps & { name: string; lanes: Lanes; isInView: boolean }) {
  const { name, day, lanes, isInView, byDay, marks, onSelect } = props;
  const key = toLocalDateInput(day);
  const isMonday = day.getDay() === 1;
  // Empty lanes become empty arrays and vanish, so the spoken label holds just the names. It also
  // names bars that continue from an earlier day and show no text here.
  const allDayNames = (lanes.get(key) ?? []).flatMap((entry) => entry?.name ?? []);
  // Looks up by date rather than by position in the week, so it also sees the neighbouring weeks,
  // for instance the Sunday before a Monday.
  const lanesAfter = (days: number) => lanes.get(toLocalDateInput(addDays(day, days)));
  const classes = [
    "cal-week__head",
    key === marks.today && "is-today",
    key === marks.selected && "is-selected",
  ];
  return (
    <button
      type="button"
      className={classes.filter(Boolean).join(" ")}
      aria-label={[formatLongWeekdayDate(day), ...allDayNames].join(", ")}
      aria-current={key === marks.today && "date"}
      aria-pressed={key === marks.selected || undefined}
      // Tabbing into other weeks would scroll the strip on for years.
      tabIndex={isInView ? 0 : -1}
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
          // A bar continues when yesterday has the identical entry object in the same lane. An
          // equal copy, or the same entry in another lane, would split it.
          const continued = lanesAfter(-1)?.[lane] === entry;
          // The name runs along the bar as far as Sunday.
          let nameDays = 1;
          // On a Wednesday (weekday 3) the limit is 4, so a long bar ends the loop with `nameDays`
          // at 5, Wednesday to Sunday, and its name gets a width of 500%.
          while (nameDays <= 7 - isoWeekday(day) && lanesAfter(nameDays)?.[lane] === entry)
            nameDays++;
          // The name is written where a bar starts and again on Monday, so a bar from the previous
          // week is still named. Lanes count from 0 but grid rows from 1.
          return (
            <EntryChip
              key={entryKey(entry)}
              entry={entry}
              style={{ gridRow: lane + 1 }}
              data-joins-left={continued}
              data-joins-right={lanesAfter(1)?.[lane] === entry}
            >
              <span style={{ width: `${100 * nameDays}%` }}>
                {(isMonday || !continued) && entry.name}
              </span>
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

  const select = ({ target, currentTarget, clientY }: MouseEvent) => {
    // A tap inside a block counts as the block's starting hour, however far down a tall block it
    // lands.
    const block = (target as HTMLElement).closest<HTMLElement>("[data-hour]");
    const position = (clientY - currentTarget.getBoundingClientRect().top) / hourHeight;
    // A tap 100 pixels below the top gives 100 / 32 = 3.125, so hour 3. Rounding down also turns a
    // fractional block start into its full hour.
    const hour = Math.floor(Number(block?.dataset.hour ?? position));
    // A tap on the very bottom edge would give 24, so the hour is kept within 0 to 23.
    onSelect({ day, hour: Math.min(23, Math.max(0, hour)) });
  };

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: keyboard users have the day header and the day view
    <div
      role="group"
      aria-label={formatLongWeekdayDate(day)}
      className={key === marks.today ? "cal-week__column is-today" : "cal-week__column"}
      data-day={key}
      {...cellShade(calendarDay, { light: true })}
      onClick={select}
    >
      {layOutHours(taskEntries(calendarDay.events)).map(({ entries, start, end, col, cols }) => (
        <div
          key={`${start}/${col}`}
          className="cal-week__cell"
          data-hour={start}
          style={{
            top: start * hourHeight,
            height: (end - start) * hourHeight,
            left: `${(100 * col) / cols}%`,
            width: `${100 / cols}%`,
          }}
        >
          <CellChips
            entries={entries}
            chipProps={(entry) => ({ title: `${entryRangeLabel(entry)} ${entry.name}` })}
          />
        </div>
      ))}
      {hoursOfDay.map((hour) => {
        // An hour's slot key is the day key, "@" and the hour without padding, as in
        // "2026-03-02@7".
        const picked = marks.pickedCells.has(`${key}@${hour}`);
        if (!picked && marks.selected !== `${key}@${hour}`) return null;
        return (
          <div
            key={hour}
            className="cal-week__mark"
            {...cellShade({}, { picked })}
            style={{ top: hour * hourHeight }}
          />
        );
      })}
    </div>
  );
}
