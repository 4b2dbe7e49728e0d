import { beforeEach, expect, it, vi } from "vitest";
import { updateLog } from "./updateLog";

const stored = (): string[] => JSON.parse(localStorage.getItem("zelvio_update_log") ?? "null");

beforeEach(() => {
  localStorage.clear();
  vi.spyOn(console, "info").mockImplementation(() => {});
});

it("keeps the last 80 lines, whatever was stored before", () => {
  localStorage.setItem("zelvio_update_log", '{"not":"lines"}');
  for (let line = 1; line <= 81; line += 1) updateLog("line", line);
  expect(stored()).toHaveLength(80);
  expect(stored()[0]).toMatch(/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d line 2$/);
});

it.each([
  [["offer", null, 5, { a: 1 }, new Error("síť")], 'offer  5 {"a":1} síť'],
  [
    ["dl", "https://me:pw@kvelo.example/a.apk?sig=secret&x=1 konec"],
    "dl https://kvelo.example/a.apk konec",
  ],
  [[new Error("GET https://kvelo.example/a.apk#key: 403")], "GET https://kvelo.example/a.apk 403"],
])("redacts URLs in %j", (parts, text) => {
  expect(updateLog(...parts)).toBe(text);
  expect(stored()[0]).toContain(text);
});
