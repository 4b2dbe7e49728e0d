import type { CalendarSlot } from "../tasks/slots";
import type { DayMap } from "./displayRules";
import type { Marks } from "./picks";

/** The props shared by the day, week, month and year views. */
export interface PeriodViewProps {
  /** The date that the board last jumped to; a new object for each jump. Scrolling doesn't change it. */
  date: Date;
  byDay: DayMap;
  marks: Marks;
  onSelect: (slot: CalendarSlot) => void;
}
