import type { ShoppingList } from "../state/types";

/** The sentence that a delete confirmation adds for lists published in the community. */
export function publishedRemovalNote(...lists: ShoppingList[]): string {
  const published = lists.filter((list) => list.isPublished && !list.sharedBy).length;
  if (!published) return "";
  return published === 1
    ? " Košík je zveřejněný v Komunitě — odstraněním se z ní stáhne. Ještě týden tam zůstane dohledatelný s poznámkou, že jsi ho stáhl."
    : ` Zveřejněné košíky (${published}) se odstraněním stáhnou z Komunity. Ještě týden tam zůstanou dohledatelné s poznámkou, že jsi je stáhl.`;
}
