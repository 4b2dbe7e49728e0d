import { Calendar, CalendarDays, Map as MapIcon, SlidersHorizontal } from "lucide-react";
import { ToolbarButton } from "../../shell/ds/buttons";
import { Chip } from "../../shell/ds/chips";
import { PageToolbar } from "../../shell/ds/PageToolbar";
import { PillTabs } from "../../shell/ds/PillTabs";
import { useNavigation } from "../../shell/navigation/useNavigation";
import { filterCounts, type ItemFilter, listTotals } from "../../state/listModel/listTotals";
import type { ShoppingList } from "../../state/types";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import { formatCzk } from "../../utils/czechFormats";
import { remindDateText, shopColor } from "../home/overview";

interface BasketFactsProps {
  list: ShoppingList;
  inTrash: boolean;
  forGuest: boolean;
  filter: ItemFilter;
  onFilter: (filter: ItemFilter) => void;
}

/** The tab bar: filter tabs, the list's shop, date and total, and links to its other views. */
export function BasketFacts({ list, inTrash, forGuest, filter, onFilter }: BasketFactsProps) {
  const { prefs } = useSettings();
  const { navigate } = useNavigation();
  const stores = useAppState((state) => state.stores);
  const { id, shop } = list;
  const totals = listTotals(list.items, prefs);
  const counts = filterCounts(totals);
  const dueDay = remindDateText(list);
  const views = [
    {
      route: "mapPlaces",
      label: "Mapa",
      icon: <MapIcon />,
      open: () => navigate("mapPlaces", { listId: id }),
    },
    {
      route: "cartCalendar",
      label: "Kalendář",
      icon: <CalendarDays />,
      open: () => navigate("cartCalendar", { id }),
    },
    {
      route: "listSort",
      label: "Zobrazení",
      icon: <SlidersHorizontal />,
      open: () => navigate("listSort", { id }),
    },
  ] as const;
  return (
    <PageToolbar
      right={
        <>
          {shop && <Chip color={shopColor(stores, shop)}>{shop}</Chip>}
          {dueDay && (
            <Chip>
              <Calendar />
              {dueDay}
            </Chip>
          )}
          {totals.price !== null && <span className="basket-sum">Σ {formatCzk(totals.price)}</span>}
          {!inTrash &&
            views.map(({ route, label, icon, open }) => (
              <ToolbarButton key={route} quiet icon={icon} disabled={forGuest} onClick={open}>
                {label}
              </ToolbarButton>
            ))}
        </>
      }
    >
      <PillTabs
        prefix="basket"
        value={filter}
        onChange={onFilter}
        tabs={[
          { id: "all", label: "Všechny položky", count: counts.all },
          { id: "todo", label: "K nákupu", count: counts.todo },
          { id: "done", label: "Hotové", count: counts.done },
        ]}
      />
    </PageToolbar>
  );
}
