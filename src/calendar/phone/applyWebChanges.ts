import { deviceCalendar } from "../../native/deviceCalendar";
import { queueToast } from "../../state/toast";
import { type ChangeForPhone, getDeviceCalendarChanges } from "../../sync/calls/deviceCalendars";
import { hasWritePermission } from "./permissions";
import { type CalendarChoices, readAppliedChanges, writeAppliedChanges } from "./storedSettings";

const maxAttempts = 3;
const failedAttempts = new Map<string, number>();

async function writeToPhone(change: ChangeForPhone): Promise<void> {
  if (change.kind === "delete") {
    const { eventKey: id, begin, span } = change;
    return deviceCalendar.deleteEvent({ id, begin, span });
  }
  const { title, start, end, allDay, location, description } = change;
  const target =
    change.kind === "create"
      ? { calendarId: change.calendarKey }
      : { id: change.eventKey, begin: change.begin, span: change.span };
  const kept =
    change.kind === "save" && (location == null || description == null)
      ? await deviceCalendar.getEvent({ id: change.eventKey, begin: change.begin })
      : {};
  await deviceCalendar.saveEvent({
    ...target,
    title,
    start,
    end,
    allDay,
    location: location ?? kept.location ?? "",
    description: description ?? kept.description ?? "",
  });
}

/** Changes of one event must be written in their order. */
const eventOf = (change: ChangeForPhone) =>
  change.kind === "create" ? change.changeKey : `${change.calendarKey}/${change.eventKey}`;

/**
 * Writes the edits made on the web into the phone's calendars, each at most once. It never asks for
 * permission: `waiting` counts the changes that lack it.
 */
export async function applyWebChanges(deviceKey: string, consent: CalendarChoices) {
  const handled: string[] = [];
  const changes = await getDeviceCalendarChanges(deviceKey);
  if (!changes.length || !hasWritePermission(await deviceCalendar.checkPermissions())) {
    return { handled, waiting: changes.length };
  }

  const applied = new Set(await readAppliedChanges());
  const heldEvents = new Set<string>();
  let hasGivenUp = false;
  for (const change of changes) {
    const { changeKey } = change;
    if (!applied.has(changeKey)) {
      if (heldEvents.has(eventOf(change))) continue;
      try {
        await writeToPhone(change);
      } catch (error) {
        console.warn("[deviceCalendar] web change failed", error);
        const attempts = (failedAttempts.get(changeKey) ?? 0) + 1;
        failedAttempts.set(changeKey, attempts);
        // No retry for a calendar that was turned off: the next upload deletes its queued changes.
        if (attempts < maxAttempts && consent[change.calendarKey]) {
          heldEvents.add(eventOf(change));
          continue;
        }
        if (!hasGivenUp)
          queueToast("Úpravu z počítače se nepodařilo zapsat do kalendáře telefonu.");
        hasGivenUp = true;
      }
      failedAttempts.delete(changeKey);
      await writeAppliedChanges([...applied.add(changeKey)]);
    }
    handled.push(changeKey);
  }
  return { handled, waiting: 0 };
}
