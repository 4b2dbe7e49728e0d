import { expect, it } from "vitest";
import { deadlineOf, noDeadline } from "../dates/deadline";
import { listOf } from "../testLists";
import { listChangeOfEdits } from "./listForm";

const list = listOf("l", [], { remindAt: "2026-06-20T13:00:00Z", remindRepeat: "weekly" });

it("patches the edited fields, and the deadline only when it changed", () => {
  const sameTime = "2026-06-20T13:00:00.000Z";
  expect(
    listChangeOfEdits(list, {
      name: " Oslava ",
      deadline: deadlineOf({ ...list, remindAt: sameTime }),
    }),
  ).toEqual({
    name: "Oslava",
  });
  const later = "2026-06-21T13:00:00.000Z";
  expect(
    listChangeOfEdits(list, { deadline: deadlineOf({ ...list, remindAt: later }) }),
  ).toMatchObject({ remindAt: later, remindRepeat: "weekly" });
});

it("clears the reminder with the deadline", () => {
  expect(listChangeOfEdits(list, { deadline: noDeadline })).toMatchObject({
    clearRemindAt: true,
    remindEnabled: false,
    remindRepeat: "none",
    remindRecipientUserIds: [],
  });
  expect(listChangeOfEdits(listOf("l", []), { deadline: noDeadline })).toEqual({});
});
