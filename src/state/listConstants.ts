export const basketId = "basket";
export const basketSource = "basket";
export const demoSource = "demo";
export const importSource = "import";
export const calendarSource = "calendar";
export const mapPlaceSource = "mapPlace";
export const basketEmoji = "📋";
export const calendarListEmoji = "📅";
export const defaultNewListName = "Nový seznam";
export const defaultListEmoji = "🧺";
export const defaultListColor = "#93A0B5";

/** Stored by older versions; shown as the basket everywhere. */
export const cartEmoji = "🛒";

export function normalizeListEmoji(emoji: string | null | undefined): string {
  return !emoji || emoji === cartEmoji ? defaultListEmoji : emoji;
}

/** Placeholder list ids for calendar entries that are not list items. */
export const deviceCalendarListId = "__device_calendar__";
export const cycleListId = "__cycle__";
