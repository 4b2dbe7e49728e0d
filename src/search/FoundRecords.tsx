import type { ReactNode } from "react";
import { ProductIcon } from "../catalogue/ProductIcon";
import { useCategoryMap } from "../catalogue/useCategories";
import { ListIcon } from "../lists/parts/ListIcon";
import { revealItem } from "../lists/revealItem";
import { useNavigation } from "../shell/navigation/useNavigation";
import { liveItems } from "../state/listModel/itemTree";
import { itemPrice } from "../state/listModel/listTotals";
import { ingredientTree } from "../state/recipeTrees";
import { useAppState } from "../state/useAppState";
import { formatCzk } from "../utils/czechFormats";
import { type SearchResults, searchRecords } from "./searchRecords";

interface Row {
  id: string;
  icon: ReactNode;
  name: string;
  note: string;
  open: () => void;
}

interface FoundRecordsProps {
  query: string;
  onChoose: () => void;
}

export function FoundRecords({ query, onChoose }: FoundRecordsProps) {
  const lists = useAppState((state) => state.lists);
  const recipes = useAppState((state) => state.recipes);
  const itemRows = useItemRows();
  const { navigate } = useNavigation();

  const found = searchRecords(
    {
      lists,
      recipes,
    },
    query,
  );
  if (!found) return null;

  const groups: [title: string, rows: Row[]][] = [
    ["Položky", itemRows(found.items)],
    [
      "Seznamy",
      found.lists.map((list) => ({
        id: list.id,
        icon: <ListIcon list={list} />,
        name: list.name,
        note: `${list.shop || "—"} · ${liveItems(list.items).length} položek`,
        open: () => navigate("detail", { id: list.id }, { asksFirst: true }),
      })),
    ],
    [
      "Recepty",
      found.recipes.map(({ id, emoji, name, ingredients }) => ({
        id,
        icon: emoji || "🍳",
        name,
        note: `${ingredientTree.children(ingredients).length} ingrediencí`,
        open: () => navigate("recipeDetail", { id }, { asksFirst: true }),
      })),
    ],
  ];
  const shown = groups.filter(([, rows]) => rows.length > 0);
  if (shown.length === 0) return <p className="search-nothing">Nic nenalezeno</p>;

  return shown.map(([title, rows]) => (
    <section key={title}>
      <h3>{`${title} (${rows.length})`}</h3>
      {rows.map(({ id, icon, name, note, open }) => (
        <button
          key={id}
          type="button"
          className="search-row"
          onClick={() => {
            onChoose();
            open();
          }}
        >
          <span className="search-icon">{icon}</span>
          <span className="search-name">{name}</span>
          <span className="search-note">{note}</span>
        </button>
      ))}
    </section>
  ));
}

function useItemRows() {
  const categories = useCategoryMap();
  const { navigate } = useNavigation();

  return (items: SearchResults["items"]): Row[] =>
    items.map(({ item, listId, listCount }) => {
      const category = categories[item.category ?? ""] ?? categories.ostatni;
      const price = itemPrice(item);
      return {
        id: item.id,
        icon: <ProductIcon name={item.name} category={category} />,
        name: item.name,
        note:
          listCount > 1
            ? `v ${listCount} seznamech`
            : price
              ? formatCzk(price)
              : (category?.name ?? ""),
        open() {
          revealItem(listId, item.id);
          navigate("detail", { id: listId }, { asksFirst: true });
        },
      };
    });
}
