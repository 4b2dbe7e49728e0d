import { useEffect, useRef, useState } from "react";
import { isSameDay } from "../../utils/calendarDays";
import { monthGrid } from "../../utils/calendarGrid";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { type CalendarDay, emptyDay } from "../entries/dayMap";
import { entryKey } from "../entries/entryKinds";
import "./CalendarMonthGrid.css";
import { chipsShown, dayShade } from "./calendarLayout";
import { CalendarEventChip, type OnEntry, weekdayHeads } from "./parts";

interface CalendarMonthGridProps {
  cursor: Date;
  picked: Date;
  today: Date;
  byDay: ReadonlyMap<string, CalendarDay>;
  onPick: (day: Date) => void;
  onOpen: OnEntry;
}

export function CalendarMonthGrid(props: CalendarMonthGridProps) {
  const { cursor, picked, today, byDay, onPick, onOpen } = props;
  const weeks = monthGrid(cursor.getFullYear(), cursor.getMonth());
  const rows = useRef<HTMLDivElement>(null);
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!rows.current) return;
    const observer = new ResizeObserver(([entry]) => setHeight(entry?.contentRect.height ?? 0));
    observer.observe(rows.current);
    return () => observer.disconnect();
  }, []);

  return (
    <div className="desk-month">
      <div className="desk-month__head">
        {weekdayHeads.map((name) => (
          <span key={name}>{name}</span>
        ))}
      </div>
      <div ref={rows} className="desk-month__days">
        {weeks.flat().map(({ date, key, inMonth, day: number }) => {
          const day = byDay.get(key) ?? emptyDay;
          const isPicked = isSameDay(date, picked);
          const isToday = isSameDay(date, today);
          const shown = chipsShown(day.events.length, height / weeks.length);
          const tabIndex = inMonth ? 0 : -1;
          const classes = [
            "desk-month__day link-card",
            isPicked && "is-picked",
            !inMonth && "is-outside",
          ];
          return (
            <div
              key={key}
              className={classes.filter(Boolean).join(" ")}
              style={{ background: isPicked ? undefined : dayShade(day, inMonth) }}
              title={day.holiday ?? undefined}
              aria-hidden={!inMonth}
            >
              <button
                type="button"
                className="card-link"
                aria-label={formatLongWeekdayDate(date)}
                aria-pressed={isPicked}
                tabIndex={tabIndex}
                aria-current={isToday && "date"}
                onClick={() => onPick(date)}
              >
                <span className={`desk-day-number ${isToday ? "is-today" : ""}`}>{number}</span>
              </button>
              {day.events.slice(0, shown).map((entry) => (
                <CalendarEventChip
                  key={entryKey(entry)}
                  item={entry}
                  tabIndex={tabIndex}
                  onOpen={onOpen}
                />
              ))}
              {shown < day.events.length && (
                <span className="desk-month__more">+{day.events.length - shown} další</span>
              )}
            </div>
          );
        })}
      </div>
    </div>
  );
}
