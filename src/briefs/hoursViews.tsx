import { useNow } from "../shell/useNow";
import type { HoursDay } from "../state/types";
import { type OpeningHours, openStatus, todayDow, weekdayLabels } from "./hours";
import "./hoursViews.css";

export function OpenBadge({ open }: { open: boolean | null }) {
  if (open === null) return null;
  return (
    <span className={`open-badge ${open ? "is-open" : "is-closed"}`}>
      {open ? "Otevřeno" : "Zavřeno"}
    </span>
  );
}

export function OpenStatusLine({ brief }: { brief: OpeningHours }) {
  const { open, urgent, label } = openStatus(brief, useNow(60_000));
  const tone = urgent ? "is-closing" : open ? "is-open" : open === false ? "is-closed" : "";
  return (
    <p role="status" className={`open-status ${tone}`}>
      {label}
    </p>
  );
}

interface HoursRowsProps {
  rows: readonly { label: string; text: string; dow: number | null }[];
  label?: string;
}

export function HoursRows({ rows, label }: HoursRowsProps) {
  const today = todayDow(useNow(60_000));
  return (
    <ul className="hours-rows" aria-label={label}>
      {rows.map((row, index) => (
        <li key={index} aria-current={row.dow === today ? "date" : undefined}>
          {row.label && <span className="hours-rows-label">{row.label}</span>}{" "}
          <span>{row.text}</span>
        </li>
      ))}
    </ul>
  );
}

/** All seven days, also those that the list doesn't have. */
export function BriefWeekHours({ days, label }: { days: readonly HoursDay[]; label?: string }) {
  const rows = weekdayLabels.map((label, dow) => ({
    label,
    dow,
    text: days.findLast((day) => day.dow === dow)?.text || "nevíme",
  }));
  return <HoursRows rows={rows} label={label} />;
}

export function WeeklyHoursList({ days, hours }: { days: readonly HoursDay[]; hours: string }) {
  if (days.length) return <BriefWeekHours days={days} label="Otevírací doba v týdnu" />;
  return hours ? <p>{hours}</p> : null;
}
