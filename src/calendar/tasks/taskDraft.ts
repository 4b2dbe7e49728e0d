import {
  type OccurRange,
  occurFieldsFromRange,
  occurRangeStart,
} from "../../lists/dates/occurRange";
import type { ItemForm } from "../../lists/editor/itemForm";
import type { NewItem } from "../../lists/rules/addItems";
import { otherCategory } from "../../state/listModel/categoryLevels";
import { quantityOfFields } from "../../state/listModel/quantity";

export const unsavedTaskText = "Nový úkol má rozdělané údaje. Přidat ho před zavřením?";

/** A task that has no day yet. `formOfItem` turns it back into a form. */
export interface CalendarTaskDraft extends NewItem {
  name: string;
  /** "HH:mm", or empty for the whole day. */
  time: string;
}

/** The fields beside name and date, each only when it is set. */
export function taskDraftExtras(form: ItemForm): NewItem {
  const { lat, lng, color, category, rating } = form;
  const notes = form.notes.trim();
  const qty = quantityOfFields(form);
  return {
    ...(notes && { notes }),
    ...(lat !== null && lng !== null && { addr: form.addr || null, lat, lng }),
    ...(color !== null && { color }),
    ...(category !== otherCategory && { category }),
    ...(qty !== "1" && { qty }),
    ...(rating !== null && { rating }),
    ...(form.remindEnabled && { remindEnabled: true, remindLeadMinutes: form.remindLeadMinutes }),
    ...(form.countdownEnabled && {
      countdownEnabled: true,
      countdownShowDays: form.countdownShowDays,
      countdownShowHours: form.countdownShowHours,
      countdownShowMinutes: form.countdownShowMinutes,
      countdownShowSeconds: form.countdownShowSeconds,
      countdownSize: form.countdownSize,
    }),
  };
}

/** A task for several days: one time, no end and no photos. */
export function taskDraftAtTime(form: ItemForm, time: string): CalendarTaskDraft {
  return { name: form.name.trim(), time, ...taskDraftExtras(form) };
}

/** A task for one range, with the day that it starts on. The form's own dates are not read. */
export function taskDraftInRange(form: ItemForm, range: OccurRange) {
  const { occurUntil, allDay } = occurFieldsFromRange(range);
  const draft: CalendarTaskDraft = {
    ...taskDraftAtTime(form, allDay ? "" : range.fromTime),
    occurUntil,
    allDay,
    ...(form.photos.length > 0 && { photos: form.photos }),
  };
  return { day: occurRangeStart(range) ?? new Date(Number.NaN), draft };
}
