import type { CycleSettings } from "../../state/types";
import { type Payload, serverFields } from "./fields";

export function cycleSettingsPayload(settings: CycleSettings): Payload {
  return {
    ...serverFields(settings, "isEnabled", "cycleLengthDays", "periodLengthDays", "notifyTimeZone"),
    ...serverFields(settings, "notifyPeriodStart", "notifyPeriodHour"),
    ...serverFields(settings, "notifyOvulation", "notifyOvulationHour"),
    lastPeriodStart: settings.lastPeriodStart?.slice(0, 10) || null,
  };
}
