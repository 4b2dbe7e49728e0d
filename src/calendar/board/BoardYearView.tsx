/*
 * Draws the twelve months of the date's year as small grids, with week numbers at the side and
 * days shaded by how much they hold. Each month's weeks come from monthGrid and pass through
 * dayCell, which looks the day up in byDay. Taps lead either to a day through onSelect or to a
 * month through onSelectMonth, and the view starts scrolled to the month of the date.
 */
import { memo, useRef } from "react";
import { isoWeekNumber } from "../../utils/calendarDays";
import { heatLevel, type MonthCell, monthGrid } from "../../utils/calendarGrid";
import { monthNames, weekdayShortNames } from "../../utils/czechNames";
import { toLocalDateInput } from "../../utils/localTime";
import { emptyDay } from "../entries/dayMap";
import { taskEntries } from "../entries/entryKinds";
import { useStartOffset } from "./useStartOffset";
import "./BoardYearView.css";
import { cellShade } from "./displayRules";
import type { PeriodViewProps } from "./viewProps";

interface BoardYearViewProps extends PeriodViewProps {
  onSelectMonth: (month: Date) => void;
}

export const BoardYearView = memo(function BoardYearView(props: BoardYearViewProps) {
  const { date, byDay, marks, onSelect, onSelectMonth } = props;
  const year = date.getFullYear();

  const scroller = useRef<HTMLDivElement>(null);
  useStartOffset(scroller, (body) => {
    // The sections stand in the order of monthNames, so the zero-based month number is also the
    // index of its section.
    body.scrollTo({ top: body.querySelectorAll("section")[date.getMonth()]?.offsetTop });
  });

  const dayCell = ({ date: day, key, inMonth }: MonthCell) => {
    // Days of neighbouring months become blank spans, which hold their place in the grid so that
    // the other days stay under their weekday.
    if (!inMonth) return <span key={key} />;
    const { events, cycleKind, holiday } = byDay.get(key) ?? emptyDay;
    // Counts an entry only on the day of its occurAt, so one that byDay also lists under other
    // days does not raise their heat.
    const count = taskEntries(events).filter(
      ({ occurAt }) => toLocalDateInput(occurAt) === key,
    ).length;
    // A holiday alone does not open the day: its tap goes to the month. A day with a cycle kind
    // opens even when its count is 0, and its cycle shade then takes the place of the heat level.
    const opensDay = count > 0 || cycleKind !== null;
    const classes = [key === marks.today && "is-today", key === marks.selected && "is-selected"];
    return (
      <button
        key={key}
        type="button"
        className={classes.filter(Boolean).join(" ")}
        data-heat={(!cycleKind && heatLevel(count)) || undefined}
        {...cellShade({ cycleKind, holiday: count ? null : holiday })}
        title={count ? `${count} termínů` : (holiday ?? undefined)}
        // An empty day does what the month's title does.
        tabIndex={opensDay ? 0 : -1}
        onClick={() =>
          opensDay ? onSelect({ day, hour: null }) : onSelectMonth(new Date(year, day.getMonth()))
        }
      >
        {day.getDate()}
      </button>
    );
  };

  return (
    <div ref={scroller} className="cal-body" data-own-scroll>
      <div className="cal-year">
        {monthNames.map((name, month) => (
          <section key={name} className="cal-year__month" aria-label={name}>
            <button
              type="button"
              className="cal-year__title"
              onClick={() => onSelectMonth(new Date(year, month))}
            >
              {name}
            </button>
            <div className="cal-year__days">
              <span />
              {weekdayShortNames.map((weekday) => (
                <span key={weekday} aria-hidden>
                  {weekday.charAt(0).toUpperCase()}
                </span>
              ))}
              {monthGrid(year, month, true).map((week) => {
                // The week number is read from a day that belongs to this month. A padding week
                // has none, so its number stays blank while the cells remain.
                const first = week.find(({ inMonth }) => inMonth);
                return [
                  <small key="week" aria-hidden>
                    {first && isoWeekNumber(first.date)}
                  </small>,
                  ...week.map(dayCell),
                ];
              })}
            </div>
          </section>
        ))}
      </div>
    </div>
  );
});
