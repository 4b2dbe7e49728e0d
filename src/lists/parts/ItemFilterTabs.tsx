import { selectByArrowKeys } from "../../shell/controls/selectByArrowKeys";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { filterCounts, type ItemFilter, listTotals } from "../../state/listModel/listTotals";
import type { ShoppingList } from "../../state/types";
import { useSettings } from "../../state/useSettings";

const tabs: [ItemFilter, string][] = [
  ["all", "Vše"],
  ["todo", "K nákupu"],
  ["done", "Hotové"],
];

interface ItemFilterTabsProps {
  list: ShoppingList;
  shown: ItemFilter;
  onChange: (filter: ItemFilter) => void;
}

export function ItemFilterTabs({ list, shown, onChange }: ItemFilterTabsProps) {
  const { impact } = useHaptics();
  const { prefs } = useSettings();
  const counts = filterCounts(listTotals(list.items, prefs));
  return (
    <div
      className="segmented"
      role="tablist"
      aria-label="Filtr položek"
      onKeyDown={selectByArrowKeys}
    >
      {tabs.map(([filter, label]) => (
        <button
          key={filter}
          type="button"
          role="tab"
          tabIndex={filter === shown ? 0 : -1}
          aria-selected={filter === shown}
          className={filter === shown ? "button button-active" : "button"}
          onClick={() => {
            if (filter === shown) return;
            impact();
            onChange(filter);
          }}
        >
          {label} {counts[filter]}
        </button>
      ))}
    </div>
  );
}
