import { useSetAtom } from "jotai";
import {
  BookOpen,
  CalendarDays,
  House,
  ListChecks,
  MapPin,
  Plus,
  Settings,
  ShoppingBag,
} from "lucide-react";
import { useMemo } from "react";
import { quickAddFocusAtom } from "../../../lists/basketView/quickAddFocus";
import { ListIcon } from "../../../lists/parts/ListIcon";
import { useLists } from "../../../lists/useLists";
import { basketId } from "../../../state/listConstants";
import { liveItems } from "../../../state/listModel/itemTree";
import type { ListItem, ShoppingList } from "../../../state/types";
import { foldSearchText } from "../../../utils/foldSearchText";
import { useNavigation } from "../../navigation/useNavigation";
import { useDialogs } from "../../useDialogs";
import { bestMatches, type SearchNames } from "./bestMatches";
import { PaletteEntry, PaletteGroup } from "./PaletteGroup";

interface EntriesProps {
  query: string;
}

interface Action {
  id: string;
  label: string;
  run: () => void;
}

const byLabel = ({ label }: { label: string }) => ({ name: foldSearchText(label) });

export function ActionEntries({ query }: EntriesProps) {
  const { navigate } = useNavigation();
  const { createBasket } = useDialogs();
  const { activeList, basketList } = useLists();
  const requestFocus = useSetAtom(quickAddFocusAtom);

  const createItem = () => {
    const listId = (activeList ?? basketList)?.id ?? basketId;
    navigate("detail", { id: listId }, { asksFirst: true });
    requestFocus({ listId, at: Date.now() });
  };
  const actions: Action[] = [
    { id: "new-item", label: "Nová položka", run: createItem },
    { id: "new-basket", label: "Nový košík", run: createBasket },
  ];

  return (
    <PaletteGroup heading="Akce">
      {bestMatches(actions, query, byLabel).map(({ id, label, run }) => (
        <PaletteEntry key={id} id={id} testId={`command-${id}`} onChoose={run}>
          <Plus />
          {label}
        </PaletteEntry>
      ))}
    </PaletteGroup>
  );
}

const commandPalettePages = [
  { route: "home", label: "Přejít na Domů", Icon: House },
  { route: "basket", label: "Přejít na Seznam", Icon: ListChecks },
  { route: "baskets", label: "Přejít na Košíky", Icon: ShoppingBag },
  { route: "mapPlaces", label: "Přejít na Mapu", Icon: MapPin },
  { route: "calendar", label: "Přejít na Kalendář", Icon: CalendarDays },
  { route: "recipes", label: "Přejít na Recepty", Icon: BookOpen },
  { route: "settings", label: "Otevřít Nastavení", Icon: Settings },
] as const;

export function PageEntries({ query }: EntriesProps) {
  const { navigate } = useNavigation();
  return (
    <PaletteGroup heading="Navigace">
      {bestMatches(commandPalettePages, query, byLabel).map(({ route, label, Icon }) => (
        <PaletteEntry
          key={route}
          id={`page-${route}`}
          onChoose={() => navigate(route, undefined, { asksFirst: true })}
        >
          <Icon />
          {label}
        </PaletteEntry>
      ))}
    </PaletteGroup>
  );
}

/** The main basket and all lists. */
function useSearchedLists(): readonly ShoppingList[] {
  const { basketList, lists } = useLists();
  return useMemo(() => (basketList ? [basketList, ...lists] : lists), [basketList, lists]);
}

const byName = ({ name }: ShoppingList) => ({ name: foldSearchText(name) });

export function ListEntries({ query }: EntriesProps) {
  const { navigate } = useNavigation();
  const lists = useSearchedLists();
  return (
    <PaletteGroup heading="Košíky">
      {bestMatches(lists, query, byName).map((list) => (
        <PaletteEntry
          key={list.id}
          id={`list-${list.id}`}
          onChoose={() => navigate("detail", { id: list.id }, { asksFirst: true })}
        >
          <span className="ds-emoji" aria-hidden>
            <ListIcon list={list} />
          </span>
          <span className="ds-ellipsis">{list.name}</span>
        </PaletteEntry>
      ))}
    </PaletteGroup>
  );
}

interface ItemOfList {
  item: ListItem;
  list: ShoppingList;
  names: SearchNames;
}

function itemsOf(lists: readonly ShoppingList[], limit: number): ItemOfList[] {
  const items: ItemOfList[] = [];
  for (const list of lists) {
    const owner = foldSearchText(list.name);
    for (const item of liveItems(list.items)) {
      if (items.length === limit) return items;
      const names = { name: foldSearchText(item.name), owner, done: item.checked };
      items.push({ item, list, names });
    }
  }
  return items;
}

/** How many items are listed while the query is empty. */
const firstItems = 10;

export function ItemEntries({ query }: EntriesProps) {
  const lists = useSearchedLists();
  const { openItem } = useDialogs();
  const isSearching = query.trim() !== "";
  const items = useMemo(
    () => itemsOf(lists, isSearching ? Number.POSITIVE_INFINITY : firstItems),
    [lists, isSearching],
  );
  return (
    <PaletteGroup heading="Položky">
      {bestMatches(items, query, ({ names }) => names).map(({ item, list }) => (
        <PaletteEntry
          key={`${list.id} ${item.id}`}
          id={`item-${list.id}-${item.id}`}
          onChoose={() => openItem({ listId: list.id, itemId: item.id })}
        >
          <span className={item.checked ? "ds-ellipsis palette__done" : "ds-ellipsis"}>
            {item.name}
          </span>
          <span className="ds-ellipsis palette__list-name">{list.name}</span>
        </PaletteEntry>
      ))}
    </PaletteGroup>
  );
}
