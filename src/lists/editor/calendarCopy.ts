import type { CalendarCopyTemplate } from "../../state/interfaceAtoms";
import { quantityOfFields } from "../../state/listModel/quantity";
import type { ListItem } from "../../state/types";
import type { ItemForm } from "./itemForm";

/**
 * The template for copying an item to more days. It has no reminder, countdown, end, rating or
 * photos.
 */
export function calendarCopyOf(
  listId: string,
  item: ListItem,
  form: ItemForm,
): CalendarCopyTemplate {
  const { category, notes, lat, lng, color } = form;
  const [, time = ""] = form.occurAtLocal.split("T");
  return {
    listId,
    name: form.name.trim() || item.name,
    category,
    qty: quantityOfFields(form),
    notes,
    addr: form.addr || null,
    lat,
    lng,
    color,
    time: form.allDay || time === "00:00" ? "" : time,
  };
}
