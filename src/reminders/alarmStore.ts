import { storedRecord } from "../utils/storedRecord";

/** By reminder id, the fire time that the phone holds a notification for. It needs no toast. */
export const alarmStore = storedRecord(
  "zelvio_reminder_alarms",
  (fireAt) => typeof fireAt === "number",
);
