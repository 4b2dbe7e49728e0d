import { expect, it } from "vitest";
import { openNowFromHours, openStatus, todayHoursText, weeklyHoursRows } from "./hours";

/** "Po 10:00" in the week of Monday 1 January 2024. */
function at(moment: string): Date {
  const [day = "", time] = moment.split(" ");
  return new Date(
    `2024-01-0${["Po", "Út", "St", "Čt", "Pá", "So", "Ne"].indexOf(day) + 1}T${time}`,
  );
}

const unknown = "Otevírací dobu se nepodařilo zjistit";
const bar = "Čt 10-22, Pá 18-2, So Zavřeno";

it.each([
  ["8-18", "Po 17:59", "Brzy zavírá za 1 minutu"],
  ["8-18", "Po 17:39", "Brzy zavírá za 21 minutu"],
  ["8-18", "Po 16:30", "Otevřeno ještě 2 hodiny"],
  ["0-24", "Po 10:00", "Otevřeno ještě 14 hodin"],
  ["8-12, 13-17", "Po 12:00", "Zavřeno"],
  ["22-2", "Po 01:30", "Brzy zavírá za 30 minut"],
  ["24hodin", "Ne 03:00", "Otevřeno nonstop"],
  ["nonstop, zavřeno o svátcích", "Po 10:00", "Zavřeno"],
  ["dle dohody", "Po 10:00", unknown],
  ["Po-Pá 8-18, So 9-12", "Ne 15:00", unknown],
  ["otevřeno jen v so 9-12", "Po 10:00", unknown],
  ["Po-Pá 8-18, Ne zavřeno", "Po 10:00", "Otevřeno ještě 8 hodin"],
  ["Po-Pá 8-12, 13-17", "Út 14:00", "Otevřeno ještě 3 hodiny"],
  ["Po-Ne 8-20, 24.12. zavřeno", "Út 14:00", "Otevřeno ještě 6 hodin"],
  ["Po-Pá: 8-18", "St 17:00", "Otevřeno ještě 1 hodinu"],
  [bar, "Pá 01:00", "Zavřeno"],
  [bar, "So 01:00", "Otevřeno ještě 1 hodinu"],
  ["6-24 hodin", "Po 03:00", "Zavřeno"],
  ["8.00–18.00", "Po 03:00", "Zavřeno"],
])("%s on %s: %s", (hours, moment, label) => {
  expect(openStatus({ hours }, at(moment)).label).toBe(label);
});

it.each([
  ["So-Po 10-14", ["Po 10-14", "So 10-14", "Ne 10-14"]],
  ["Po 8-12, pondělí 13-17", ["Po 13-17"]],
  ["dle dohody, zavolejte", ["dle dohody", " zavolejte"]],
])("makes rows of %s", (hours, rows) => {
  expect(weeklyHoursRows({ hours }).map(({ label, text }) => `${label} ${text}`)).toEqual(rows);
});

it("prefers the day list, and shows the whole text on a day without a row", () => {
  const record = { hours: "Po-Ne 8-18", hoursDays: [{ dow: 0, text: "Zavřeno" }] };
  expect(openNowFromHours(record, at("Po 10:00"))).toBe(false);
  expect(todayHoursText(record, at("Po 10:00"))).toBe("Zavřeno");
  expect(todayHoursText(record, at("Út 10:00"))).toBe("Po-Ne 8-18");
});
