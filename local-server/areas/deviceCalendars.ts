import { z } from "zod";
import { people } from "../../dev/household.ts";
import { calendarSource } from "../../src/state/listConstants.ts";
import { type Database, ofAccount, table } from "../database.ts";
import { flag, id, optionalText, text } from "../fields.ts";
import { type Area, operation } from "../operation.ts";
import { found, Refusal } from "../refusal.ts";
import { sampleDeviceCalendars } from "../sampleDeviceCalendars.ts";

const key = z.string().min(1).max(200);
/** In ms, within what a Date can hold. */
const time = z.number().min(-8e15).max(8e15);

const eventValues = {
  title: text,
  start: time,
  end: time,
  allDay: flag,
  location: optionalText,
  description: optionalText,
};

const calendarModel = z.object({
  calendarKey: key,
  title: optionalText,
  color: optionalText,
  writable: z.boolean(),
  events: z
    .array(z.object({ eventKey: key, ...eventValues, recurring: flag, descriptionTruncated: flag }))
    .max(5000),
});

const changeKeys = { changeKey: key, deviceCalendarId: id };
const target = { eventKey: key, begin: time, span: z.enum(["this", "following", "all"]) };

const changeModel = z.discriminatedUnion("kind", [
  z.object({ kind: z.literal("create"), ...changeKeys, ...eventValues }),
  z.object({
    kind: z.literal("save"),
    ...changeKeys,
    ...target,
    ...eventValues,
    title: optionalText,
  }),
  z.object({ kind: z.literal("delete"), ...changeKeys, ...target }),
]);

type Calendar = z.output<typeof calendarModel>;

const copies = table<Calendar & { userId: string; deviceKey: string; syncedAt: string }>()(
  "deviceCalendars",
  { userId: ofAccount },
);

/** Edits from the web that wait for the phone. They go with the copy of their calendar. */
const queue = table<{
  userId: string;
  calendarId: number;
  change: z.output<typeof changeModel>;
}>()("deviceCalendarChanges", {
  userId: ofAccount,
  calendarId: { references: "deviceCalendars (id)" },
});

const copiesOfDevice = (db: Database, userId: string, deviceKey: string) =>
  copies(db)
    .where("userId", userId)
    .filter((copy) => copy.deviceKey === deviceKey);

/** A calendar keeps its id from one upload to the next. */
function replaceCopies(db: Database, userId: string, deviceKey: string, calendars: Calendar[]) {
  const before = new Map(
    copiesOfDevice(db, userId, deviceKey).map((copy) => [copy.calendarKey, copy.id]),
  );
  for (const calendar of calendars) {
    const row = { ...calendar, userId, deviceKey, syncedAt: new Date().toISOString() };
    const knownId = before.get(calendar.calendarKey);
    if (knownId) copies(db).update(knownId, row);
    else copies(db).add(row);
    before.delete(calendar.calendarKey);
  }
  for (const goneId of before.values()) copies(db).remove(goneId);
}

function changesOfDevice(db: Database, userId: string, deviceKey: string) {
  const keys = new Map(
    copiesOfDevice(db, userId, deviceKey).map((copy) => [copy.id, copy.calendarKey]),
  );
  return queue(db)
    .where("userId", userId)
    .filter(({ calendarId }) => keys.has(calendarId))
    .map((row) => ({ ...row, calendarKey: keys.get(row.calendarId) }));
}

export const deviceCalendars: Area = {
  name: "device-calendars",
  operations: {
    SyncDeviceCalendars: operation(
      {
        model: z.object({
          deviceKey: key,
          calendars: z.array(calendarModel),
          handledChangeKeys: z.array(key).default([]),
        }),
      },
      ({ model: { deviceKey, calendars, handledChangeKeys } }, { db, caller }) => {
        for (const row of changesOfDevice(db, caller.userId, deviceKey)) {
          if (handledChangeKeys.includes(row.change.changeKey)) queue(db).remove(row.id);
        }
        replaceCopies(db, caller.userId, deviceKey, calendars);
      },
    ),

    GetDeviceCalendarChanges: operation({ deviceKey: key }, ({ deviceKey }, { db, caller }) => ({
      changes: changesOfDevice(db, caller.userId, deviceKey).map(({ change, calendarKey }) => ({
        ...change,
        calendarKey,
      })),
    })),

    GetDeviceCalendarEvents: operation({}, (_body, { db, caller }) => ({
      calendars: copies(db)
        .where("userId", caller.userId)
        .map(({ userId, deviceKey, calendarKey, ...calendar }) => calendar),
      changes: queue(db)
        .where("userId", caller.userId)
        .map(({ change }) => change),
    })),

    QueueDeviceCalendarChange: operation({ model: changeModel }, ({ model }, { db, caller }) => {
      const { userId } = caller;
      const copy = copies(db).get(model.deviceCalendarId);
      const calendar = found(copy?.userId === userId ? copy : undefined);
      if (!calendar.writable) throw new Refusal(400, "Tento kalendář nejde upravovat.");
      const queued = queue(db).where("userId", userId);
      if (queued.some(({ change }) => change.changeKey === model.changeKey)) return;
      queue(db).add({ userId, calendarId: calendar.id, change: model });
    }),
  },

  samples(db, household) {
    // A household that doesn't use the calendar has no phone calendars either.
    if (!household.lists.some((list) => list.source === calendarSource)) return;
    const calendars = z.array(calendarModel).parse(sampleDeviceCalendars(new Date()));
    replaceCopies(db, household.auth.user?.sub ?? people.jana.sub, "sample-phone", calendars);
  },
};
