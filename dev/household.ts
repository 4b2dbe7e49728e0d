import { defaultAppState } from "../src/state/defaultAppState";
import type { AppState, ListItem, ShoppingList } from "../src/state/types";

/** A believable Czech household, signed in: what development and tests start from. */
function list(
  id: string,
  name: string,
  emoji: string,
  color: string,
  names: string[],
): ShoppingList {
  const items: ListItem[] = names.map((itemName, position) => ({
    id: `${id}-${position}`,
    name: itemName,
    qty: "",
    price: null,
    category: "ostatni",
    checked: position % 3 === 0,
    sortOrder: position,
    parentId: null,
  }));
  return { id, name, emoji, color, items, createdAt: "2026-12-01T08:00:00.000Z" };
}

export const household: AppState = {
  ...defaultAppState,
  auth: {
    mode: "logged",
    user: { sub: "u1", name: "Jana Nováková", email: "jana@example.cz", initials: "JN" },
  },
  migrationDone: true,
  onboardingCompleted: true,
  activeListId: "l-vikend",
  lists: [
    list("l-vikend", "Víkendový nákup", "🧺", "#8CBF6A", ["Mléko", "Chléb", "Máslo", "Jablka"]),
    list("l-gril", "Grilovačka u Nováků", "🔥", "#E8853F", ["Klobásy", "Hořčice", "Uhlí"]),
  ],
};
