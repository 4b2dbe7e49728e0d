import { repeatSummary } from "../lists/dates/deadline";
import { normalizeListEmoji } from "../state/listConstants";
import { formatShortWeekdayDateTime } from "../utils/czechFormats";
import { twoDigits } from "../utils/localTime";
import type { ScheduledReminder } from "./scheduledReminders";

const sourceLabels = { list: "Kvelo", recipe: "Recept", item: "Připomínka" };

/** From Sunday, like `Date.getDay`. */
const onWeekday = [
  "v neděli",
  "v pondělí",
  "v úterý",
  "ve středu",
  "ve čtvrtek",
  "v pátek",
  "v sobotu",
];

/** "ve dvě", but "v pět" */
const hoursAfterVe = [2, 3, 4, 12, 13, 14, 20, 21, 22, 23];

export function formatLeadShort(minutes: number): string {
  if (minutes === 1440) return "1 den";
  if (minutes % 1440 === 0) return `${minutes / 1440} dny`;
  return minutes % 60 === 0 ? `${minutes / 60} h` : `${minutes} min`;
}

/** What the feed, the toast and the phone's notification say about one occurrence. */
export function reminderTexts(
  reminder: ScheduledReminder,
  occurrenceAt: number,
  leadMinutes: number,
  extraLine?: string | null,
) {
  const date = new Date(occurrenceAt);
  const clock = `${date.getHours()}:${twoDigits(date.getMinutes())}`;
  const label = sourceLabels[reminder.kind];
  const lead = leadMinutes > 0 && formatLeadShort(leadMinutes);
  const body = `${label} ${onWeekday[date.getDay()]} ${clock}${lead ? ` (za ${lead})` : ""}`;
  const listName = reminder.kind === "item" && reminder.list.name;
  return {
    title: `${reminder.name} ${hoursAfterVe.includes(date.getHours()) ? "ve" : "v"} ${clock}`,
    body,
    largeBody: [body, extraLine, listName && `Ze seznamu „${listName}".`]
      .filter(Boolean)
      .join("\n"),
    toast: `${label}: ${reminder.name}${lead ? ` (${lead} předem)` : ""}`,
  };
}

export function reminderIcon({ kind, emoji }: ScheduledReminder): string {
  return kind === "recipe" ? emoji || "🍳" : normalizeListEmoji(emoji);
}

export function reminderKindText(reminder: ScheduledReminder): string {
  if (reminder.kind === "item") return `položka v ${reminder.list.name || "košíku"}`;
  return reminder.kind === "recipe" ? "recept" : "košík";
}

/** "po 2. 3. 18:00 · 1 h předem · denně" */
export function reminderScheduleText(reminder: ScheduledReminder): string {
  const lead = Number(reminder.remindLeadMinutes);
  return [
    formatShortWeekdayDateTime(reminder.remindAt),
    lead > 0 ? `${formatLeadShort(lead)} předem` : "v ten čas",
    repeatSummary(reminder) || "jednou",
  ]
    .filter(Boolean)
    .join(" · ");
}
