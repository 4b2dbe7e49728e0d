import { type DeviceEvent, deviceCalendar } from "../../native/deviceCalendar";
import { queueToast } from "../../state/toast";
import {
  type ChangeForPhone,
  type ChangeTarget,
  getDeviceCalendarChanges,
  type SavedValues,
} from "../../sync/calls/deviceCalendars";
import { calendarWindow } from "./calendarUpload";
import { hasWritePermission } from "./permissions";
import { type CalendarChoices, readAppliedChanges, writeAppliedChanges } from "./storedSettings";

const maxAttempts = 3;
const failedAttempts = new Map<string, number>();

/** Changes of one event must be written in their order. */
const eventOf = (change: ChangeForPhone) =>
  change.kind === "create" ? change.changeKey : `${change.calendarKey}/${change.eventKey}`;

/**
 * How far earlier changes have moved the rest of a series. The web, which doesn't know the series'
 * rule, still names those occurrences by their old times.
 */
function seriesDistance(event: string, earlier: readonly ChangeForPhone[]): number {
  let distance = 0;
  let movedTo: number | undefined;
  for (const change of earlier) {
    if (change.kind !== "save" || change.span === "this" || eventOf(change) !== event) continue;
    const { begin, start } = change;
    if (start === begin) continue;
    distance = start - begin + (begin === movedTo ? distance : 0);
    movedTo = start;
  }
  return distance;
}

type EventTarget = ChangeTarget & Pick<ChangeForPhone, "calendarKey">;

/** The occurrence that a change means. It may have moved since it was shown. */
async function findOccurrence(
  { calendarKey, eventKey, begin }: EventTarget,
  distance: number,
): Promise<DeviceEvent | undefined> {
  const range = { ...calendarWindow(), calendarIds: [calendarKey] };
  const { result } = await deviceCalendar.listEventsInRange(range);
  const occurrences = result.filter(({ id }) => String(id) === eventKey);
  return (
    occurrences.find(({ start }) => start === begin) ??
    occurrences.find(({ start, recurring }) => !recurring || start === begin + distance)
  );
}

/** Writes an edit. What it leaves alone stays as the phone has it by now. */
export async function saveOnPhone(edit: EventTarget & SavedValues, distance = 0): Promise<void> {
  const { eventKey: id, span, title, location, description } = edit;
  const found = await findOccurrence(edit, distance);
  const begin = found?.start ?? edit.begin;
  const isComplete = title != null && location != null && description != null;
  const kept = isComplete ? {} : await deviceCalendar.getEvent({ id, begin });
  // An edit that left the start alone must not move the event back.
  const hasMoved = found && found.start !== edit.begin && edit.start === edit.begin;
  const { start, end, allDay } = hasMoved ? found : edit;
  await deviceCalendar.saveEvent({
    ...{ id, begin, span, start, end, allDay },
    title: title ?? kept.title ?? "",
    location: location ?? kept.location ?? "",
    description: description ?? kept.description ?? "",
  });
}

async function writeToPhone(change: ChangeForPhone, earlier: readonly ChangeForPhone[]) {
  if (change.kind === "create") {
    const { calendarKey: calendarId, title, start, end, allDay, location, description } = change;
    const texts = { title, location: location ?? "", description: description ?? "" };
    return deviceCalendar.saveEvent({ calendarId, start, end, allDay, ...texts });
  }

  const distance = seriesDistance(eventOf(change), earlier);
  if (change.kind === "save") return saveOnPhone(change, distance);
  const found = await findOccurrence(change, distance);
  const { eventKey: id, begin, span } = change;
  return deviceCalendar.deleteEvent({ id, begin: found?.start ?? begin, span });
}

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
  for (const [index, change] of changes.entries()) {
    const { changeKey } = change;
    if (!applied.has(changeKey)) {
      if (heldEvents.has(eventOf(change))) continue;
      try {
        await writeToPhone(change, changes.slice(0, index));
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
