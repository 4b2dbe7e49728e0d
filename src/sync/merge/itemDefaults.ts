import type { ListItem } from "../../state/types";

/** What a missing field of an item is read as. Stored, these would triple a plain item's size. */
const impliedValues: Partial<ListItem> = {
  price: null,
  source: null,
  addr: null,
  lat: null,
  lng: null,
  occurAt: null,
  occurUntil: null,
  allDay: false,
  remindEnabled: false,
  remindLeadMinutes: 0,
  color: null,
  rating: null,
  stageName: null,
  stageIcon: null,
  countdownEnabled: false,
  countdownEnabledAt: null,
  countdownShowDays: true,
  countdownShowHours: true,
  countdownShowMinutes: true,
  countdownShowSeconds: false,
  countdownSize: null,
  showNotesInList: false,
  fav: false,
};

/** Leaves out implied values. Fields that the local item has stay, so an unchanged item is equal. */
export function withoutImpliedValues(item: ListItem, local?: ListItem): ListItem {
  const compact: Partial<Record<keyof ListItem, unknown>> = {};
  for (const field of Object.keys(item) as (keyof ListItem)[]) {
    const isImplied = item[field] === impliedValues[field] && local?.[field] === undefined;
    if (!isImplied) compact[field] = item[field];
  }
  return compact as ListItem;
}
