import { entryColor } from "../../lists/dates/calendarEntry";
import { entryDayKeys, isAllDayEntry } from "../../lists/dates/entrySpans";
import { addDays, isSameDay, startOfWeek } from "../../utils/calendarDays";
import { formatLongWeekdayDate } from "../../utils/czechFormats";
import { toLocalDateInput } from "../../utils/localTime";
import { type CalendarDay, emptyDay } from "../entries/dayMap";
import { entryKey } from "../entries/entryKinds";
import { allDayLanes } from "../entries/weekLayout";
import "./CalendarWeekGrid.css";
import { dayShade, entryTimeText, nameLines, shownHours, timedBlocks } from "./calendarLayout";
import { CalendarEventChip, type OnEntry, weekdayHeads } from "./parts";

interface CalendarWeekGridProps {
  cursor: Date;
  today: Date;
  byDay: ReadonlyMap<string, CalendarDay>;
  onOpen: OnEntry;
  onSlot: (day: Date, hour: number) => void;
}

/** A shorter block has room for its name only. */
const twoLineHours = 0.65;

export function CalendarWeekGrid({ cursor, today, byDay, onOpen, onSlot }: CalendarWeekGridProps) {
  const days = weekdayHeads.map((name, index) => {
    const date = addDays(startOfWeek(cursor), index);
    const key = toLocalDateInput(date);
    const day = byDay.get(key) ?? emptyDay;
    const todayClass = isSameDay(date, today) ? "is-today" : "";
    const label = formatLongWeekdayDate(date);
    return { name, date, key, label, day, todayClass, blocks: timedBlocks(day.events) };
  });
  const allDay = [...new Set(days.flatMap(({ day }) => day.events.filter(isAllDayEntry)))];
  const lanes = allDayLanes(
    allDay,
    days.map(({ key }) => key),
  );
  const hours = shownHours(days.flatMap(({ blocks }) => blocks));

  return (
    <div className="desk-week">
      <div className="desk-week__head">
        <span />
        {days.map(({ name, date, key, day, todayClass }) => (
          <span
            key={key}
            className="desk-week__name"
            style={{ background: dayShade(day) }}
            title={day.holiday ?? undefined}
          >
            {name}
            <b className={`desk-day-number ${todayClass}`}>{date.getDate()}</b>
          </span>
        ))}
        {allDay.length > 0 && (
          <div className="desk-week__all-day">
            <small>celý den</small>
            {days.map(({ key, label }, weekday) => (
              <div key={key} role="group" aria-label={label}>
                {lanes.get(key)?.map((entry, lane) => {
                  if (!entry) return <span key={lane} />;
                  const covered = entryDayKeys(entry);
                  const daysLeft = covered.length - covered.indexOf(key);
                  const isNamed = covered[0] === key || weekday === 0;
                  return (
                    <CalendarEventChip
                      key={lane}
                      item={entry}
                      onOpen={onOpen}
                      joinsBefore={covered[0] !== key}
                      joinsAfter={covered.at(-1) !== key}
                      nameDays={isNamed ? Math.min(daysLeft, 7 - weekday) : 0}
                    />
                  );
                })}
              </div>
            ))}
          </div>
        )}
      </div>
      <div className="desk-week__hours">
        {hours.map((hour) => (
          <small key={hour}>{hour}:00</small>
        ))}
      </div>
      {days.map(({ date, key, label, todayClass, blocks }) => (
        <div key={key} className={`desk-week__day ${todayClass}`} role="group" aria-label={label}>
          {hours.map((hour) => (
            // biome-ignore lint/a11y/noStaticElementInteractions: keyboard users have "Přidat úkol"
            // biome-ignore lint/a11y/useKeyWithClickEvents: see above
            <div
              key={hour}
              className="desk-week__slot"
              title="Přidat úkol na tuto hodinu"
              onClick={() => onSlot(date, hour)}
            />
          ))}
          {blocks.map(({ entry, start, end, col, cols }) => (
            <button
              key={entryKey(entry)}
              type="button"
              className={`desk-week__block ${entry.checked ? "is-done" : ""}`}
              title={entry.name}
              style={{
                "--dot": entryColor(entry),
                "--from": start - (hours[0] ?? 0),
                "--hours": end - start,
                "--lines": nameLines(end - start),
                "--col": col,
                "--cols": cols,
              }}
              onClick={() => onOpen(entry)}
            >
              <b className="desk-event-name">{entry.name}</b>
              <small className={end - start < twoLineHours ? "sr-only" : undefined}>
                {entryTimeText(entry)}
              </small>
            </button>
          ))}
        </div>
      ))}
    </div>
  );
}
