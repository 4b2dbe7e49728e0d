import { useState } from "react";
import { addMonths, startOfMonth } from "../../utils/calendarDays";
import { framePart } from "../framePart";
import { useSwipeStep } from "../useSwipeStep";
import "./MonthCalendar.css";

const Calendar = framePart("Calendar", async () => ({
  default: (await import("../ds/Calendar")).Calendar,
}));

interface MonthCalendarProps {
  /** Null while no day is chosen. */
  date: Date | null;
  /** Midnight of the first day that can be chosen. */
  min?: Date | null;
  /** Called with the picked day; the time of day is kept. */
  onChange: (date: Date) => void;
}

/** The month calendar of the sheets, with at most one day chosen. */
export function MonthCalendar({ date, min = null, onChange }: MonthCalendarProps) {
  const [shown, setShown] = useState({ date, month: date ?? min ?? new Date() });
  if (shown.date !== date) setShown({ date, month: date ?? shown.month });
  const showMonth = (month: Date) => setShown({ date, month });
  // The first day may move past the month that was shown.
  const month = min && shown.month < min ? min : shown.month;
  const swipe = useSwipeStep((by) => {
    const next = addMonths(month, by);
    if (!min || next >= startOfMonth(min)) showMonth(next);
  });

  const pick = (day: Date) => {
    const moved = new Date(date ?? Date.now());
    moved.setFullYear(day.getFullYear(), day.getMonth(), day.getDate());
    onChange(moved);
  };

  return (
    <div className="month-calendar" {...swipe}>
      <Calendar
        mode="single"
        required
        fixedWeeks
        selected={date ?? undefined}
        onSelect={pick}
        month={month}
        onMonthChange={showMonth}
        startMonth={min ?? undefined}
        disabled={min ? { before: min } : undefined}
      />
    </div>
  );
}
