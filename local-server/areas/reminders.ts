/*
 * Keeps personal reminders, with all their operations built by ownRecords, so a caller reaches
 * only their own.
 */
import { z } from "zod";
import { ofAccount, table } from "../database.ts";
import { optionalMoment, optionalText, text } from "../fields.ts";
import type { Area } from "../operation.ts";
import { ownRecords } from "./ownRecords.ts";

export const reminderModel = z.object({
  name: text,
  when: optionalText,
  emoji: optionalText,
  isOn: z.boolean().default(true),
  nextRunAt: optionalMoment,
});

/**
 * The owner is added to the row type but not to the model, because ownRecords sets it from the
 * caller.
 */
export const reminders = table<z.output<typeof reminderModel> & { ownerUserId: string }>()(
  "reminders",
  { ownerUserId: ofAccount },
);

export const reminderArea: Area = {
  name: "reminders",
  operations: ownRecords("Reminder", reminders, reminderModel),
};
