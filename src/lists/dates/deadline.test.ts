import { expect, it } from "vitest";
import { dayEndIso } from "../../utils/calendarDays";
import {
  deadlinePatch,
  moveDeadline,
  noDeadline,
  reminderFormOf,
  reminderRuleOf,
  repeatSummary,
} from "./deadline";
import { leadInDays } from "./remindLead";

it.each([
  [
    { remindRepeat: "weekly", remindRepeatInterval: 2, remindRepeatWeekdays: "5,1;3 8" },
    "každých 2 týdnů Po, St, Pá",
  ],
  [{ remindRepeat: " Weekly ", remindRepeatWeekdays: [7] }, "týdně Ne"],
  [{ remindRepeat: "daily", remindRepeatInterval: 0, remindRepeatWeekdays: "1" }, "denně"],
  [{ remindRepeat: "yearly" }, ""],
])("describes %j as %j", (rule: object, text) => expect(repeatSummary(rule)).toBe(text));

it("stores only the fields that apply to the repeat kind", () => {
  const form = {
    ...reminderFormOf({}),
    remindAtLocal: "2026-01-08T18:00",
    remindLeadMinutes: 200_000,
    remindRepeatInterval: 500,
    remindRepeatUntilLocal: "2026-07-12",
  };
  expect(reminderRuleOf({ ...form, remindRepeat: "weekly" })).toMatchObject({
    remindAt: "2026-01-08T17:00:00.000Z",
    remindLeadMinutes: 144_000,
    remindRepeatInterval: 365,
    remindRepeatWeekdays: "4",
    remindRepeatUntil: "2026-07-12T21:59:59.000Z",
  });
  const once = reminderRuleOf({ ...form, remindRepeatWeekdays: [1] });
  expect(deadlinePatch(noDeadline, once)).toMatchObject({
    remindRepeatInterval: 1,
    remindRepeatWeekdays: "",
    clearRemindRepeatUntil: true,
  });
});

it.each([
  ["1", "2026-06-02", "5", "2026-06-05"],
  ["1,3", "2026-06-30", "1,3", "2026-06-30"],
  ["3", "", "3", ""],
])(
  "moved from Monday 1 to Friday 5, a rule for the weekdays %s until %j is for %s until %j",
  (before, lastDay, after, movedLastDay) => {
    const rule = {
      remindAt: "2026-06-01T15:00:00Z",
      remindRepeat: "weekly" as const,
      remindRepeatWeekdays: before,
      remindRepeatUntil: dayEndIso(lastDay),
    };
    expect(moveDeadline(rule, "2026-06-05T15:00:00Z")).toMatchObject({
      remindRepeatWeekdays: after,
      remindRepeatUntil: dayEndIso(movedLastDay),
    });
  },
);

it.each([
  [45, ""],
  [60, "1 hodinu"],
  [2880, "2 dny"],
  [9003, "6 dní 6 hodin 3 minuty"],
])("reads a lead of %i minutes as %j", (minutes, text) => expect(leadInDays(minutes)).toBe(text));
