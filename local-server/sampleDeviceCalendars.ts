import { holidayName } from "../src/utils/czechHolidays.ts";

const dayMs = 86_400_000;

const allDay = (start: number, days: number) => ({
  start,
  end: start + days * dayMs,
  allDay: true,
});

/** The holidays of this year and the next, as all-day events. */
function holidayEvents(year: number) {
  const days = Array.from({ length: 2 * 365 }, (_, day) => new Date(year, 0, day + 1));
  return days.flatMap((day) => {
    const title = holidayName(day);
    const start = Date.UTC(day.getFullYear(), day.getMonth(), day.getDate());
    return title ? [{ eventKey: `holiday-${start}`, title, ...allDay(start, 1) }] : [];
  });
}

/** What a phone would have uploaded around this day. */
export function sampleDeviceCalendars(now: Date) {
  const [year, month] = [now.getFullYear(), now.getMonth()];
  const monday = now.getDate() - ((now.getDay() + 6) % 7);
  const timed = (day: number, hour: number) => ({
    start: new Date(year, month, monday + day, hour).getTime(),
    end: new Date(year, month, monday + day, hour + 1).getTime(),
  });

  const weekly = Array.from({ length: 12 }, (_, week) => ({
    eventKey: "1",
    title: "Plavání",
    location: "Bazén Lužánky",
    recurring: true,
    ...timed((week - 3) * 7 + 1, 17),
  }));
  const events = [
    ...weekly,
    { eventKey: "2", title: "Chalupa", ...allDay(Date.UTC(year, month, monday + 11), 3) },
    {
      eventKey: "3",
      title: "Třídní schůzky",
      location: "ZŠ Kotlářská",
      description: "Probereme školu v přírodě, kroužky a obědy. ".repeat(50).slice(0, 2000),
      descriptionTruncated: true,
      ...timed(10, 16),
    },
  ];
  return [
    { calendarKey: "1", title: "Osobní", color: "#3F86D9", writable: true, events },
    {
      calendarKey: "2",
      title: "Svátky v Česku",
      color: "#3E9B63",
      writable: false,
      events: holidayEvents(year),
    },
  ];
}
