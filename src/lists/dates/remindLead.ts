import { clampRounded } from "../../utils/clampRounded";
import { counted } from "../../utils/counted";

/** Preset lead times of an item's reminder. */
export const itemLeadOptions = [
  { minutes: 0, label: "V čase termínu" },
  { minutes: 10, label: "10 minut předem" },
  { minutes: 20, label: "20 minut předem" },
  { minutes: 30, label: "30 minut předem" },
  { minutes: 60, label: "1 hodinu předem" },
  { minutes: 120, label: "2 hodiny předem" },
  { minutes: 240, label: "4 hodiny předem" },
  { minutes: 480, label: "8 hodin předem" },
  { minutes: 1440, label: "1 den předem" },
  { minutes: 2880, label: "2 dny předem" },
];

export function formatRemindLead(minutes: number): string {
  const option = itemLeadOptions.find((known) => known.minutes === minutes);
  if (option) return option.label;
  if (minutes % 1440 === 0) return `${minutes / 1440} dní předem`;
  if (minutes % 60 === 0) return `${minutes / 60} hodin předem`;
  return `${minutes} minut předem`;
}

/** A lead typed in minutes as days, hours and minutes; empty below an hour. */
export function leadInDays(minutes: number): string {
  if (minutes < 60) return "";
  const days = Math.floor(minutes / 1440);
  const hours = Math.floor((minutes % 1440) / 60);
  return [
    days && counted(days, "den", "dny", "dní"),
    hours && counted(hours, "hodinu", "hodiny", "hodin"),
    minutes % 60 && counted(minutes % 60, "minutu", "minuty", "minut"),
  ]
    .filter(Boolean)
    .join(" ");
}

/** 100 days. */
export const maxLeadMinutes = 144_000;

export function clampLead(minutes: number | undefined): number {
  return clampRounded(Math.trunc(Number(minutes)), 0, maxLeadMinutes, 0);
}
