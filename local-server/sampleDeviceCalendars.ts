const dayMs = 86_400_000;

const holidays = [
  [1, 1, "Nový rok"],
  [5, 1, "Svátek práce"],
  [5, 8, "Den vítězství"],
  [7, 5, "Den Cyrila a Metoděje"],
  [7, 6, "Den upálení mistra Jana Husa"],
  [9, 28, "Den české státnosti"],
  [10, 28, "Den vzniku Československa"],
  [11, 17, "Den boje za svobodu a demokracii"],
  [12, 24, "Štědrý den"],
] as const;

/** What a phone would have uploaded around this day. */
export function sampleDeviceCalendars(now: Date) {
  const [year, month] = [now.getFullYear(), now.getMonth()];
  const monday = now.getDate() - ((now.getDay() + 6) % 7);
  const timed = (day: number, hour: number) => ({
    start: new Date(year, month, monday + day, hour).getTime(),
    end: new Date(year, month, monday + day, hour + 1).getTime(),
  });
  const allDay = (start: number, days: number) => ({
    start,
    end: start + days * dayMs,
    allDay: true,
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
      events: holidays.map(([holidayMonth, day, title], position) => ({
        eventKey: `holiday-${position}`,
        title,
        ...allDay(Date.UTC(year, holidayMonth - 1, day), 1),
      })),
    },
  ];
}
