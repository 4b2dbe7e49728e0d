import { storedRecord } from "../utils/storedRecord";

/** The fire time of the scheduled notification, by reminder id. That occurrence gets no toast. */
export const alarmStore = storedRecord(
  "zelvio_reminder_alarms",
  (fireAt) => typeof fireAt === "number",
);
