import type { Calendar } from "framework7/types";
import { f7 } from "framework7-react";
import { type KeyboardEvent, useEffect, useEffectEvent, useRef } from "react";
import { addDays } from "../../utils/calendarDays";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { monthNames, weekdayShortNames } from "../../utils/czechNames";
import "./MonthCalendar.css";
import { useDatePicker } from "./useDatePicker";

interface MonthCalendarProps {
  /** Null while no day is chosen. */
  date: Date | null;
  /** Midnight of the first day that can be chosen. */
  min?: Date | null;
  /** Called with the picked day; the time of day is kept. */
  onChange: (date: Date) => void;
}

const fromSunday = [...weekdayShortNames.slice(-1), ...weekdayShortNames];

const toolbar = `
  <div class="month-calendar__head">
    <button type="button" class="icon-btn calendar-prev-month-button" aria-label="Předchozí měsíc">‹</button>
    <span><span class="current-month-value"></span> <span class="current-year-value"></span></span>
    <button type="button" class="icon-btn calendar-next-month-button" aria-label="Další měsíc">›</button>
  </div>`;

const monthChangeMs = 300;

const daysByKey: Partial<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowRight: 1,
  ArrowUp: -7,
  ArrowDown: 7,
};

/** Framework7's calendar of one month, with at most one day chosen. */
export function MonthCalendar({ date, min = null, onChange }: MonthCalendarProps) {
  const host = useRef<HTMLDivElement>(null);
  const calendar = useRef<Calendar.Calendar>(undefined);

  useDatePicker(() => {
    if (!host.current) return;
    calendar.current = f7.calendar.create({
      containerEl: host.current,
      value: date ? [date] : [],
      ...(min && { minDate: min }),
      // Czech would put a dot after each day.
      locale: "en-GB",
      monthNames,
      dayNamesShort: fromSunday,
      renderToolbar: () => toolbar,
      on: { dayClick: (_, _day, year, month, day) => moveTo(year, month, day) },
    });
    const first = date ?? min;
    if (first) showMonth(calendar.current, first, 0);
    return () => calendar.current?.destroy();
  });
  const moveTo = useEffectEvent((year: number, month: number, day: number) => {
    const moved = new Date(date ?? Date.now());
    moved.setFullYear(year, month, day);
    onChange(moved);
  });

  useEffect(() => {
    if (!calendar.current) return;
    calendar.current.setValue(date ? [date] : []);
    if (date) showMonth(calendar.current, date, monthChangeMs);
  }, [date]);

  useEffect(() => {
    if (!calendar.current) return;
    calendar.current.params.minDate = min ?? undefined;
    calendar.current.update();
  }, [min]);

  const moveByKey = (event: KeyboardEvent) => {
    const days = daysByKey[event.key];
    if (!days || event.target !== host.current) return;
    event.preventDefault();
    const moved = date ? addDays(date, days) : new Date();
    onChange(min && moved < min ? min : moved);
  };

  return (
    <div
      ref={host}
      className="month-calendar"
      role="group"
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys move the day
      tabIndex={0}
      aria-label={formatLongWeekdayDate(date) || "Vybrat datum"}
      onKeyDown={moveByKey}
    />
  );
}

/** Framework7 opens on the current month, and animates even to the month that it already shows. */
function showMonth(calendar: Calendar.Calendar, date: Date, durationMs: number): void {
  const [year, month] = [date.getFullYear(), date.getMonth()];
  if (calendar.currentYear === year && calendar.currentMonth === month) return;
  calendar.setYearMonth(year, month, durationMs);
}
