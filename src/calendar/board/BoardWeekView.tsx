/*
 * Shows weeks side by side on a horizontal strip, with a shared hour column and vertical scrolling
 * through the hours. usePeriodStrip picks the week indexes to render, and each becomes a
 * WeekColumns that starts at mondayAt(date, index). All-day entries are given lanes here, above
 * the weeks, and the number of lanes is passed down as a CSS variable. Horizontal scrolling
 * reports the nearest week through onPeriodVisible.
 */
import { memo, useMemo } from "react";
import type { CalendarEntry } from "../../lists/dates/calendarEntry";
import { isAllDayEntry } from "../../lists/dates/entrySpans";
import { addDays, hourLabel, isSameDay, startOfWeek } from "../../utils/calendarDays";
import { toLocalDateInput } from "../../utils/localTime";
import { taskEntries } from "../entries/entryKinds";
import { allDayLanes } from "../entries/weekLayout";
import { useStartOffset } from "./useStartOffset";
import "./BoardWeekView.css";
import { firstVisibleHour, hoursOfDay } from "./displayRules";
import { useAxisLock } from "./gestures";
import { mondayAt, weeksEachWay } from "./stripGeometry";
import { usePeriodStrip } from "./usePeriodStrip";
import type { PeriodViewProps } from "./viewProps";
import { hourHeight, WeekColumns } from "./WeekColumns";

interface BoardWeekViewProps extends PeriodViewProps {
  entries: readonly CalendarEntry[];
  /** A day of the week in view. */
  focus: Date;
  onPeriodVisible: (monday: Date) => void;
}

const hourColumnWidth = 52;
/** Shows that the strip goes on. */
const nextWeekPeek = 16;

/**
 * Rounds the width of a day to whole pixels, then takes seven of them. A width of 400 leaves 332
 * after the hour column and the peek, so a day is 47 and the week 329.
 */
function measure({ clientWidth }: HTMLElement) {
  const week = 7 * Math.round((clientWidth - hourColumnWidth - nextWeekPeek) / 7);
  return { week, viewport: week };
}

export const BoardWeekView = memo(function BoardWeekView(props: BoardWeekViewProps) {
  const { entries, focus, onPeriodVisible, ...weeks } = props;
  const { date, byDay } = weeks;
  const { scrollerRef, indexes } = usePeriodStrip({
    axis: "x",
    overscan: 2,
    measure,
    jump: date,
    startOf: () => weeksEachWay,
    // Rounding picks the week that fills more of the view: at 3.6 it is already week 4.
    onScroll: ({ start }) => onPeriodVisible(mondayAt(date, Math.round(start))),
  });
  useAxisLock(scrollerRef);
  useStartOffset(scrollerRef, (week) => week.scrollTo({ top: firstVisibleHour * hourHeight }));

  // Laid out for all days at once, so a bar keeps its lane whichever weeks are rendered.
  const lanes = useMemo(
    () => allDayLanes(taskEntries(entries).filter(isAllDayEntry), [...byDay.keys()]),
    [entries, byDay],
  );
  // Takes the maximum over all rendered weeks, since they share one --lanes value with the hour
  // column and their hours have to line up. A day with a cycle or holiday shade needs at least one
  // lane even without a bar, so counts of 0, 2 and 3 give 3, and a lone shaded day gives 1.
  let laneCount = 0;
  for (const index of indexes) {
    const monday = mondayAt(date, index);
    for (let weekday = 0; weekday < 7; weekday++) {
      const key = toLocalDateInput(addDays(monday, weekday));
      const isShaded = byDay.get(key)?.cycleKind || byDay.get(key)?.holiday;
      laneCount = Math.max(laneCount, lanes.get(key)?.length ?? 0, isShaded ? 1 : 0);
    }
  }

  return (
    <div
      ref={scrollerRef}
      className="cal-week-scroller"
      style={{ "--hour-height": `${hourHeight}px`, "--hour-column": `${hourColumnWidth}px` }}
    >
      <div className="cal-week-strip" style={{ "--lanes": laneCount }}>
        <div className="cal-week-hours" aria-hidden>
          <div className="cal-week-corner" />
          {hoursOfDay.map((hour) => (
            <span key={hour}>{hourLabel(hour)}</span>
          ))}
        </div>
        {indexes.map((index) => (
          <WeekColumns
            key={index}
            index={index}
            lanes={lanes}
            isInView={isSameDay(mondayAt(date, index), startOfWeek(focus))}
            {...weeks}
          />
        ))}
      </div>
    </div>
  );
});
