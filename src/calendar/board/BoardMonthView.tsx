/*
 * Draws the months as one continuous vertical strip of week rows, of which usePeriodStrip supplies
 * the indexes to render. An index becomes a Monday through mondayAt, counted relative to the date
 * of the last jump. Scrolling reports the visible month and the period at the middle of the screen
 * to the parent, whose new month comes back as a prop and decides which rows are outlined.
 * MonthWeekRow is memoized, so a change of month redraws the rows it touches and leaves the others
 * alone.
 */
import { memo, useDeferredValue, useRef } from "react";
import { isAllDayEntry } from "../../lists/dates/entrySpans";
import { addDays, startOfMonth } from "../../utils/calendarDays";
import { weekdayShortNames } from "../../utils/czechNames";
import { toLocalDateInput } from "../../utils/localTime";
import { emptyDay } from "../entries/dayMap";
import { taskEntries } from "../entries/entryKinds";
import "./BoardMonthView.css";
import { cellShade } from "./displayRules";
import { CellChips } from "./EntryChip";
import { MonthScrub } from "./MonthScrub";
import { mondayAt, monthEdges, monthStart, visibleMonth } from "./stripGeometry";
import { usePeriodStrip } from "./usePeriodStrip";
import type { PeriodViewProps } from "./viewProps";

interface BoardMonthViewProps extends PeriodViewProps {
  /** The first day of the month that is outlined. */
  month: Date;
  onMonthVisible: (month: Date) => void;
  onPeriodVisible: (date: Date) => void;
}

const rowsPerScreen = 6;
const rowHeights = { min: 88, max: 220 };

/**
 * Fits six weeks into the height left above the bottom padding, within the limits of rowHeights. A
 * height of 720 gives 120 per week, 480 would give 80 and is raised to 88, and 1500 would give 250
 * and is cut to 220.
 */
function measure(scroller: HTMLElement) {
  const viewport =
    scroller.clientHeight - Number.parseFloat(getComputedStyle(scroller).paddingBottom);
  const week = Math.min(rowHeights.max, Math.max(rowHeights.min, viewport / rowsPerScreen));
  return { week: Math.round(week), viewport };
}

export const BoardMonthView = memo(function BoardMonthView(props: BoardMonthViewProps) {
  const { month, onMonthVisible, onPeriodVisible, ...rows } = props;
  const { date, byDay } = rows;
  // The month left behind is dimmed after the new one is outlined: both at once are a long frame.
  const months = [month, useDeferredValue(month)];
  const strip = useRef<HTMLDivElement>(null);
  const { scrollerRef, indexes } = usePeriodStrip({
    axis: "y",
    overscan: 4,
    measure,
    jump: date,
    startOf: (size) => monthStart(date, size),
    // The viewport is counted in weeks. With start 10.4 and size 6 the middle is 13.4, so week 13
    // is the one reported as the period.
    onScroll(viewport) {
      onMonthVisible(visibleMonth(date, viewport, month));
      // A week belongs to the month of its Thursday.
      onPeriodVisible(addDays(mondayAt(date, Math.floor(viewport.start + viewport.size / 2)), 3));
    },
  });

  return (
    <>
      <div className="cal-weekdays" aria-hidden>
        {weekdayShortNames.map((name) => (
          <span key={name}>{name}</span>
        ))}
      </div>
      <div ref={scrollerRef} className="cal-body cal-month" data-own-scroll>
        <div ref={strip} className="cal-month__strip">
          {indexes.map((index) => {
            // A month touches a week when it is the month of the Monday or begins later in that
            // week. A week from the 29th to the 4th thus matches both its months; if both are in
            // the list, find takes the current one before the deferred one.
            const monday = mondayAt(date, index);
            // Rows outside the month keep their props when it changes.
            const touched = months.find(
              (each) => startOfMonth(monday) <= each && each <= addDays(monday, 6),
            );
            return <MonthWeekRow key={index} index={index} month={touched} {...rows} />;
          })}
        </div>
      </div>
      <MonthScrub stripRef={strip} byDay={byDay} />
    </>
  );
});

/**
 * The memo compares props by identity, so month, byDay and marks have to remain the same objects
 * between renders for a row to be skipped. The row is placed by its index times --week-size, which
 * makes its position independent of which other rows are rendered.
 */
const MonthWeekRow = memo(function MonthWeekRow(
  props: PeriodViewProps & { index: number; month: Date | undefined },
) {
  const { date, index, month, byDay, marks, onSelect } = props;
  const monday = mondayAt(date, index);
  return (
    <div className="cal-month__week" style={{ top: `calc(${index} * var(--week-size))` }}>
      {weekdayShortNames.map((_, weekday) => {
        const day = addDays(monday, weekday);
        const key = toLocalDateInput(day);
        const { events, cycleKind, holiday } = byDay.get(key) ?? emptyDay;
        const tasks = taskEntries(events);
        // Comparing month numbers without the year is enough, because the month handed in touches
        // this very week. When it is undefined, all seven days count as outside.
        const inMonth = day.getMonth() === month?.getMonth();
        const count = tasks.length ? `${tasks.length} termínů` : "bez termínu";
        const classes = [
          "cal-cell",
          !inMonth && "is-out",
          key === marks.today && "is-today",
          key === marks.selected && "is-selected",
        ];
        // Days outside the month keep their entries, cycle shade and click, but leave the tab
        // order and the accessibility tree and lose the holiday shade and the month's edges.
        return (
          <button
            key={key}
            type="button"
            className={classes.filter(Boolean).join(" ")}
            data-day={key}
            // Tabbing into other months would scroll the strip on for years.
            tabIndex={inMonth ? 0 : -1}
            aria-hidden={!inMonth}
            aria-current={key === marks.today && "date"}
            aria-pressed={key === marks.selected || undefined}
            data-edges={inMonth ? monthEdges(day) : undefined}
            aria-label={`${day.getDate()}. ${holiday ? `${holiday}, ` : ""}${count}`}
            {...cellShade(
              { cycleKind, holiday: inMonth ? holiday : null },
              { picked: marks.pickedKeys.has(key) },
            )}
            title={holiday ?? undefined}
            onClick={() => onSelect({ day, hour: null })}
          >
            <span className="cal-day-number">{day.getDate()}</span>
            <CellChips
              entries={tasks}
              chipProps={(entry) => ({ "data-all-day": isAllDayEntry(entry) })}
            />
          </button>
        );
      })}
    </div>
  );
});
