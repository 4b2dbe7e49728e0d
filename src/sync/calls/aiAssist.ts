import { isRecord } from "../../utils/isRecord";
import { api } from "../api";

const area = "/api/ai-assist";

/** The candidate that fits the subject best, as the server sees it. */
export async function suggestIcon(
  subject: string,
  candidates: readonly string[] = [],
): Promise<string | null> {
  const reply = await api.post(`${area}/SuggestIcon`, { model: { subject, candidates } });
  return isRecord(reply) && typeof reply.icon === "string" ? reply.icon : null;
}

/** The key of the category that the item belongs to: a known one, or a new one. */
export async function suggestItemCategory(
  itemName: string,
  knownCategories: readonly string[] = [],
): Promise<string | null> {
  const model = { itemName, knownCategories };
  const reply = await api.post(`${area}/SuggestItemCategory`, { model });
  return isRecord(reply) && typeof reply.category === "string" ? reply.category : null;
}

/** Names of categories for these items; null when the server gave no list. */
export async function generateCategories(items: readonly string[] = []): Promise<string[] | null> {
  return categoriesOf(await api.post(`${area}/GenerateCategories`, { model: { items } }));
}

/** The candidates that don't say the same as an existing name; null when the server gave no list. */
export async function deduplicateCategories(
  existing: readonly string[] = [],
  candidates: readonly string[] = [],
): Promise<string[] | null> {
  const model = { existing, candidates };
  return categoriesOf(await api.post(`${area}/DeduplicateCategories`, { model }));
}

export interface SuggestedCategory {
  id: string;
  /** A key or a name, of a known category or a new one. */
  category: string;
}

/** Where each of the items belongs. */
export async function categorizeItems(
  items: readonly { id: string; name: string }[],
  categories: readonly { key: string; name: string }[],
): Promise<SuggestedCategory[]> {
  const model = {
    items: items.map(({ id, name }) => ({ id, name })),
    categories: categories.map(({ key, name }) => ({ key, name })),
    allowNewCategories: true,
  };
  const reply = await api.post(`${area}/CategorizeItems`, { model });
  if (!isRecord(reply) || !Array.isArray(reply.assignments)) return [];
  return reply.assignments.flatMap((assignment) =>
    isRecord(assignment) && typeof assignment.id === "string"
      ? { id: assignment.id, category: String(assignment.category ?? "") }
      : [],
  );
}

function categoriesOf(reply: unknown): string[] | null {
  if (!isRecord(reply) || !Array.isArray(reply.categories)) return null;
  return reply.categories.filter((name) => typeof name === "string");
}

/** An emoji and a colour out of the candidates, for a list with these items. */
export async function suggestListStyle(
  items: readonly string[],
  emojiCandidates: readonly string[] = [],
  colorCandidates: readonly string[] = [],
): Promise<{ emoji: string | null; color: string | null }> {
  const model = { items, emojiCandidates, colorCandidates };
  const reply = await api.post(`${area}/SuggestListStyle`, { model });
  const text = (value: unknown) => (typeof value === "string" && value ? value : null);
  return isRecord(reply)
    ? { emoji: text(reply.emoji), color: text(reply.color) }
    : { emoji: null, color: null };
}
