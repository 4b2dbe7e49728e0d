import { afterEach, expect, it, vi } from "vitest";
import { filterHistory } from "./historyFilters";
import { dayBars } from "./statsFigures";

afterEach(() => void vi.unstubAllEnvs());

it.each([
  [{ dateAt: "2026-10-20T00:00+02:00" }, ["week", "month", "all"]],
  [{ dateAt: "2026-10-19T23:59+02:00" }, ["month", "all"]],
  [{ dateAt: "2025-10-26T10:00+01:00" }, ["all"]],
  [{ dateAt: "?", date: "VČERA" }, ["week", "month", "all"]],
  [{ date: "26. 10." }, ["all"]],
])("the day after summer time ends, %j shows under %j", (fields, expected) => {
  vi.stubEnv("TZ", "Europe/Prague");
  const entry = { id: "h", name: "Nákup", items: 1, price: null, ...fields };
  const now = new Date("2026-10-26T09:00+01:00");
  const filters = ["week", "month", "all"] as const;
  expect(filters.filter((key) => filterHistory([entry], key, now).length)).toEqual(expected);
});

it("labels the day bars by the local day, also west of Greenwich", () => {
  vi.stubEnv("TZ", "America/New_York");
  const days = [
    { date: "2026-12-21", addedCount: 3 },
    { date: "2026-12-27T00:00:00Z", addedCount: 6 },
  ];
  expect(dayBars(days)).toMatchObject([
    { label: "Po", share: 0.5, countText: "3 položky" },
    { label: "Ne", share: 1, countText: "6 položek" },
  ]);
});
