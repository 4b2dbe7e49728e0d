import { EmptyState } from "../../shell/controls/EmptyState";
import type { ItemFilter } from "../../state/listModel/listTotals";
import type { ShoppingList } from "../../state/types";

interface BoardEmptyStateProps {
  list: ShoppingList;
  readOnly: boolean;
  /** Whether the board shows an item's sub-items. */
  isSubLevel: boolean;
  /** Set when there are items but the filter hides them all. */
  filter?: ItemFilter;
}

export function BoardEmptyState({ list, readOnly, isSubLevel, filter }: BoardEmptyStateProps) {
  if (filter) {
    return (
      <EmptyState
        emoji="✓"
        title="Žádné položky v tomto pohledu"
        hint={filter === "done" ? "Zatím nic odškrtnutého" : "Vše už je hotové"}
      />
    );
  }
  return (
    <EmptyState
      emoji={isSubLevel ? "🧩" : "🧺"}
      title={isSubLevel ? "Žádné podpoložky" : "Žádné položky"}
      hint={emptyHint(list, readOnly)}
    />
  );
}

function emptyHint({ deletedAt, locked }: ShoppingList, readOnly: boolean): string {
  if (readOnly) return "V tomhle košíku zatím nic není";
  if (deletedAt) return "Košík je v koši";
  return locked ? "Košík je zamčený" : "Přidej první přes tlačítko +";
}
