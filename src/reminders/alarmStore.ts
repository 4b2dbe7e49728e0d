import { storedRecord } from "../utils/storedRecord";

/** The fire time of the first scheduled notification, by reminder id. See `isHeldByPhone`. */
export const alarmStore = storedRecord(
  "zelvio_reminder_alarms",
  (fireAt) => typeof fireAt === "number",
);
