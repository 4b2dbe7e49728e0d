import { isMissingId } from "./ids";
import { sortLists } from "./listOrder";
import type { AppState, ShoppingList } from "./types";

interface DemoList {
  id: string;
  name: string;
  items: string[];
}

const weeklyItems = [
  "Mléko 1L",
  "Chleba kmínový",
  "Jablka Gala",
  "Banány",
  "Jogurt bílý",
  "Máslo 250g",
  "Kuřecí prsa",
  "Rajčata",
  "Brokolice",
  "Káva mletá",
  "Voda minerální",
  "Vajíčka",
];

/** The demo lists that older versions seeded, with their original contents. */
const demoLists: DemoList[] = [
  { id: "l1", name: "Týdenní nákup", items: weeklyItems },
  {
    id: "l1",
    name: "Týdenní nákup",
    items: weeklyItems.map((item) => (item === "Voda minerální" ? "Voda mineralní" : item)),
  },
  {
    id: "l2",
    name: "Smíšený nákup",
    items: ["Šampon", "Toaletní papír", "Káva mletá", "Baterie AA", "Svíčky", "Čisticí sprej"],
  },
  { id: "l2", name: "Lidl víkend", items: ["Croissanty", "Avokádo", "Sýr Gouda"] },
  {
    id: "l3",
    name: "Domácnost",
    items: [
      "Vysát obývák",
      "Vyprat prádlo",
      "Utřít prach",
      "Zalít květiny",
      "Vynést odpadky",
      "Cvičení 30 dní",
      "Pít vodu",
    ],
  },
  { id: "l3", name: "Drogerie", items: ["Šampon", "Toaletní papír"] },
  { id: "l4", name: "Grilování", items: ["Steaky", "Klobásy"] },
];

export function isUnchangedDemoList(list: ShoppingList | null | undefined): boolean {
  if (!list || !isMissingId(list.serverId)) return false;
  const names = list.items.filter((item) => !item.removedAt && item.name).map(({ name }) => name);
  return demoLists.some(
    (demo) => demo.id === list.id && demo.name === list.name && isSameSet(demo.items, names),
  );
}

function isSameSet(names: string[], others: string[]): boolean {
  const sorted = [...others].sort();
  return names.length === others.length && [...names].sort().every((n, i) => n === sorted[i]);
}

export function withoutDemoLists(state: AppState): AppState {
  const lists = state.lists.filter((list) => !isUnchangedDemoList(list));
  if (lists.length === state.lists.length) return state;
  const hasActive = lists.some(({ id }) => id === state.activeListId);
  const activeListId = hasActive ? state.activeListId : (sortLists(lists)[0]?.id ?? null);
  return { ...state, lists, activeListId };
}
