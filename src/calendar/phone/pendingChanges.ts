import type {
  ChangeTarget,
  DeviceCalendarChange,
  UploadedEvent,
} from "../../sync/calls/deviceCalendars";

interface ShownEvent extends UploadedEvent {
  /** A change of it waits for the phone. */
  pending?: boolean;
  /** It doesn't exist on the phone yet. */
  created?: boolean;
}

function eventMatchesSpan(event: UploadedEvent, { eventKey, begin, span }: ChangeTarget): boolean {
  if (event.eventKey !== eventKey) return false;
  return span === "all" || (span === "following" ? event.start >= begin : event.start === begin);
}

function overlayChange(events: readonly ShownEvent[], change: DeviceCalendarChange): ShownEvent[] {
  if (change.kind === "delete") return events.filter((event) => !eventMatchesSpan(event, change));

  const { start, end, allDay, location = null, description = null } = change;
  if (change.kind === "create") {
    const values = { title: change.title, start, end, allDay, location, description };
    const marks = { recurring: false, descriptionTruncated: false, pending: true, created: true };
    return [...events, { eventKey: `new-${change.changeKey}`, ...values, ...marks }];
  }
  return events.map((event) =>
    eventMatchesSpan(event, change)
      ? {
          ...event,
          // Only the phone knows the series' rule, so its other occurrences keep their times.
          ...(event.start === change.begin && { start, end, allDay }),
          title: change.title ?? event.title,
          location: location ?? event.location,
          description: description ?? event.description,
          pending: true,
        }
      : event,
  );
}

/** One calendar's events as they will be once the phone has applied its changes. */
export function overlayPendingChanges(
  events: readonly UploadedEvent[],
  changes: readonly DeviceCalendarChange[],
): readonly ShownEvent[] {
  return changes.reduce<readonly ShownEvent[]>(overlayChange, events);
}
