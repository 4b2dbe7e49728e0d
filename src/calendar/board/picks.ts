import { isSameDay } from "../../utils/calendarDays";
import { toLocalDateInput } from "../../utils/localTime";
import { type CalendarSlot, slotKey } from "../tasks/slots";

type Slots = readonly CalendarSlot[];

export function toggleSlot(slots: Slots, slot: CalendarSlot): Slots {
  const others = slots.filter((other) => slotKey(other) !== slotKey(slot));
  return others.length < slots.length ? others : [...slots, slot];
}

/** The month view marks a day for any of its slots, so a tap there removes them all. */
export function toggleDay(slots: Slots, day: Date): Slots {
  const others = slots.filter((other) => !isSameDay(other.day, day));
  return others.length < slots.length ? others : [...slots, { day, hour: null }];
}

/** Each day once, in order. */
export function pickedDays(slots: Slots): Date[] {
  const days = new Map(slots.map(({ day }) => [toLocalDateInput(day), day]));
  return [...days.values()].sort((a, b) => a.getTime() - b.getTime());
}

/** A time on the full hour is picked as that hour's slot; any other stays with the task. */
export function slotsAtTime(days: readonly Date[], time: string): Slots {
  const hour = /^([01]?\d|2[0-3])(:00)?$/.test(time) ? Number.parseInt(time, 10) : null;
  return days.map((day) => ({ day, hour }));
}

/** What the views highlight. Keys are slot keys, and that of a whole day is its day key. */
export interface Marks {
  today: string;
  selected: string | null;
  pickedCells: ReadonlySet<string>;
  /** Days with a picked slot of any kind. */
  pickedKeys: ReadonlySet<string>;
}

export function slotPickSets(slots: Slots): Pick<Marks, "pickedCells" | "pickedKeys"> {
  return {
    pickedCells: new Set(slots.map(slotKey)),
    pickedKeys: new Set(slots.map(({ day }) => toLocalDateInput(day))),
  };
}
