import { expect, it } from "vitest";
import { listOf } from "../testLists";
import { listChangeOfEdits } from "./listForm";

const list = listOf("l", [], { remindAt: "2026-06-20T13:00:00Z", remindRepeat: "weekly" });

it("writes what was touched, and the deadline only when it moved", () => {
  const sameTime = "2026-06-20T13:00:00.000Z";
  expect(listChangeOfEdits(list, { name: " Oslava ", remindAt: sameTime })).toEqual({
    name: "Oslava",
  });
  const later = "2026-06-21T13:00:00.000Z";
  expect(listChangeOfEdits(list, { remindAt: later })).toEqual({ remindAt: later });
});

it("ends the reminder with the deadline", () => {
  expect(listChangeOfEdits(list, { remindAt: null })).toMatchObject({
    clearRemindAt: true,
    remindEnabled: false,
    remindRepeat: "none",
    remindRecipientUserIds: [],
  });
  expect(listChangeOfEdits(listOf("l", []), { remindAt: null })).toEqual({});
});
