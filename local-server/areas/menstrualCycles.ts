/*
 * Keeps the caller's cycle settings and a log with one entry per day, and changes the gender
 * stored on their account. Settings are one row per user, written by upsert. Log entries have no
 * such single key, so logOf finds them by user and day, and writing or deleting starts from its
 * result.
 */
import { z } from "zod";
import { ofAccount, table, upsert } from "../database.ts";
import { flag, optionalNumber, optionalText } from "../fields.ts";
import { type Area, type Context, operation } from "../operation.ts";
import { accounts } from "../records/accounts.ts";

/** A calendar day. The time of a longer text is cut off, never converted between zones. */
const day = z
  .string()
  .transform((date) => date.slice(0, 10))
  .pipe(z.iso.date());
/**
 * Shared by both notification hours, so each falls back to 9 when left out.
 */
const hour = z.int().min(0).max(23).default(9);

/**
 * The defaults apply on each save, not only on the first: a request without cycleLengthDays stores
 * 28 over an earlier 30.
 */
export const cycleSettingsModel = z.object({
  isEnabled: flag,
  lastPeriodStart: day.nullable().default(null),
  cycleLengthDays: z.int().positive().default(28),
  periodLengthDays: z.int().positive().default(5),
  notifyPeriodStart: flag,
  notifyOvulation: flag,
  notifyPeriodHour: hour,
  notifyOvulationHour: hour,
  notifyTimeZone: optionalText,
});

export const cycleLogModel = z.object({
  date: day,
  isPeriod: z.boolean().nullable().default(null),
  painLevel: optionalNumber,
  mood: optionalText,
  note: optionalText,
});

/**
 * The row type is the parsed output of the model, so stored rows already have their defaults
 * filled in.
 */
export const cycleSettings = table<z.output<typeof cycleSettingsModel> & { userId: string }>()(
  "cycleSettings",
  { userId: ofAccount },
);

export const cycleLogs = table<z.output<typeof cycleLogModel> & { userId: string }>()("cycleLogs", {
  userId: ofAccount,
});

/**
 * User and date together act as the key of a log entry. The comparison is on plain text, which
 * works because day has cut both dates to ten characters.
 */
function logOf({ db, caller }: Context, date: string) {
  return cycleLogs(db)
    .where("userId", caller.userId)
    .find((log) => log.date === date);
}

export const menstrualCycles: Area = {
  name: "menstrual-cycles",
  operations: {
    GetMyMenstrualCycle: operation({}, (_, { db, caller }) => ({
      settings: cycleSettings(db).find("userId", caller.userId) ?? null,
      logs: cycleLogs(db).where("userId", caller.userId),
      gender: caller.gender,
    })),

    UpsertMenstrualCycleSettings: operation({ model: cycleSettingsModel }, (body, context) => {
      upsert(cycleSettings(context.db), "userId", { ...body.model, userId: context.caller.userId });
    }),

    UpsertMenstrualCycleLog: operation({ model: cycleLogModel }, ({ model }, context) => {
      // Looking first keeps a day to one entry. The update cannot move an entry to another day,
      // because it was found by the same date that the model carries.
      const known = logOf(context, model.date);
      if (known) cycleLogs(context.db).update(known.id, model);
      else cycleLogs(context.db).add({ ...model, userId: context.caller.userId });
    }),

    DeleteMenstrualCycleLog: operation({ date: day }, ({ date }, context) => {
      const known = logOf(context, date);
      // Deleting a day without an entry does nothing and is not refused, so a repeated request
      // does no harm.
      if (known) cycleLogs(context.db).remove(known.id);
    }),

    UpdateMyGender: operation(
      { model: z.object({ gender: z.enum(["female", "male"]).nullable() }) },
      ({ model }, { db, caller }) => void accounts(db).update(caller.id, model),
    ),
  },
};
