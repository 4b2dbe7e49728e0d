/*
 * Shows a status panel describing the day under a held finger on the calendar strip. `MonthScrub`
 * takes the day key from `useScrub`, looks the day up in `byDay` and portals `ScrubPeek` into the
 * document body. The peek derives its dates, holiday, cycle text and tasks from that key and the
 * day's events. No state is kept here, so the panel goes away once the hook returns null.
 */
import type { RefObject } from "react";
import { createPortal } from "react-dom";
import { cycleDayDetail } from "../../cycle/cycleTexts";
import { useMenstrualCycle } from "../../cycle/useMenstrualCycle";
import { daysBetween, isoWeekday, startOfDay } from "../../utils/calendarDays";
import { capitalize } from "../../utils/capitalize";
import { formatTaskCount, relativeDayWord } from "../../utils/czechDayCounts";
import { formatDate } from "../../utils/czechFormats";
import { holidayName } from "../../utils/czechHolidays";
import { weekdayNames } from "../../utils/czechNames";
import { type CalendarDay, emptyDay } from "../entries/dayMap";
import { entryKey, taskEntries } from "../entries/entryKinds";
import { type DayMap, entryTimeLabel } from "./displayRules";
import { useScrub } from "./gestures";
import { peekFacts } from "./peekFacts";

interface MonthScrubProps {
  stripRef: RefObject<HTMLElement | null>;
  byDay: DayMap;
}

/** After a long press on the strip, describes the day under the finger. */
export function MonthScrub({ stripRef, byDay }: MonthScrubProps) {
  const key = useScrub(stripRef);
  // The hook call stays above this return, so hooks run in the same order on every render.
  if (!key) return null;
  return createPortal(<ScrubPeek dayKey={key} {...(byDay.get(key) ?? emptyDay)} />, document.body);
}

/**
 * Longer lists are cut: with 8 tasks, five are listed and the last line reads "a další 3".
 */
const tasksInPeek = 5;

function ScrubPeek({ dayKey, events }: CalendarDay & { dayKey: string }) {
  const [day, today] = [startOfDay(dayKey), startOfDay()];
  // Today is the first argument, so days ahead are positive, past days negative and today is 0.
  const offset = daysBetween(today, day);
  const holiday = holidayName(day);
  // The range is a single day, so the first row is enough; it may be undefined.
  const [cycleRow] = useMenstrualCycle().getCalendarItems(day, day);
  const { headline, detail } = cycleDayDetail(cycleRow?.cycleInfo);
  const tasks = taskEntries(events);
  // Counted over all tasks of the day, including those beyond the listed five.
  const done = tasks.filter(({ checked }) => checked).length;

  return (
    <div className="scrub-peek" role="status">
      <p className="scrub-peek__date">
        <strong>
          {capitalize(weekdayNames[isoWeekday(day) - 1])} {formatDate(day)}
        </strong>
        <span className={offset === 0 ? "is-today" : undefined}>{relativeDayWord(offset)}</span>
      </p>
      <p>{peekFacts(day, today)}</p>
      {holiday && <p>Státní svátek: {holiday}</p>}
      {headline && <p>{detail ? `${headline} · ${detail}` : headline}</p>}
      <p className="scrub-peek__count">
        <strong>{tasks.length ? formatTaskCount(tasks.length) : "Žádné úkoly"}</strong>
        {done > 0 && ` · hotovo ${done}`}
      </p>
      <ul>
        {tasks.slice(0, tasksInPeek).map((entry) => (
          <li key={entryKey(entry)}>
            <span>{entryTimeLabel(entry)}</span>
            {entry.checked ? <s>{entry.name}</s> : <span>{entry.name}</span>}
          </li>
        ))}
      </ul>
      {tasks.length > tasksInPeek && <p>a další {tasks.length - tasksInPeek}</p>}
    </div>
  );
}
