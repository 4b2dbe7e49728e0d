import { categoryEmojiChoices, isSameName } from "../catalogue/categories";
import { currentState } from "../state/appState";
import { defaultListEmoji } from "../state/listConstants";
import { categoryOf, otherCategory } from "../state/listModel/categoryLevels";
import { liveItemById } from "../state/listModel/itemTree";
import { findList } from "../state/listModel/listRecords";
import type { AppState, ItemCategory } from "../state/types";
import { suggestIcon, suggestItemCategory } from "../sync/calls/aiAssist";
import { applyChange } from "../sync/pendingChanges";
import { capitalize } from "../utils/capitalize";
import { updateItemCategory } from "./rules/itemChanges";

/** The server may return a key in another letter case. */
function knownCategory({ categories }: AppState, key: string): ItemCategory | undefined {
  return categories.find((category) => isSameName(category.key, key));
}

/**
 * Asks the server for a new item's category and applies it, unless the user has set one meanwhile.
 */
export async function autoCategorize(listId: string, itemId: string, name: string): Promise<void> {
  const { auth, categories, prefs } = currentState();
  if (auth.mode !== "logged" || !name.trim()) return;
  const keys = categories.map((category) => category.key);
  // On failure the item keeps its category.
  const key = await suggestItemCategory(name, keys).catch(() => null);
  if (!key) return;
  const known = knownCategory(currentState(), key);
  if (known) applyCategory(listId, itemId, known);
  else if (prefs.autoCreateCategories) {
    applyCategory(listId, itemId, { key, name: capitalize(key), emoji: await emojiFor(key) });
  }
}

async function emojiFor(subject: string): Promise<string> {
  const taken = new Set(currentState().categories.map(({ emoji }) => emoji));
  const free = categoryEmojiChoices.filter((emoji) => !taken.has(emoji));
  const candidates = free.length ? free : categoryEmojiChoices;
  const emoji = await suggestIcon(subject, candidates).catch(() => null);
  return emoji || defaultListEmoji;
}

/**
 * Re-checks the state: the item may be gone or recategorised, the list locked, the category
 * created.
 */
function applyCategory(listId: string, itemId: string, category: ItemCategory): void {
  const state = currentState();
  const item = liveItemById(findList(state, listId)?.items, itemId);
  if (!item || categoryOf(item) !== otherCategory) return;
  const known = knownCategory(state, category.key);
  const categories = known ? state.categories : [...state.categories, category];
  const { key } = known ?? category;
  const change = updateItemCategory({ ...state, categories }, listId, itemId, key);
  if (typeof change !== "string") applyChange(change);
}
