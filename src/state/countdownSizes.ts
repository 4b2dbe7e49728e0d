import { isRecord } from "../utils/isRecord";
import type { AppState, CountdownSize, ListItem, ShoppingList } from "./types";

export function isCountdownSize(size: unknown): size is CountdownSize {
  return size === "s" || size === "m" || size === "l";
}

function changeItems(state: AppState, change: (item: ListItem) => ListItem): AppState {
  const changeList = (list: ShoppingList) => ({ ...list, items: list.items.map(change) });
  return {
    ...state,
    lists: state.lists.map(changeList),
    basket: changeList(state.basket),
    trash: state.trash.map(changeList),
  };
}

/** Copies the sizes from the legacy preference to the items. The first merge uploads and removes it. */
export function moveCountdownSizes(state: AppState): AppState {
  const { countdownSizes: sizes, ...prefs } = state.prefs;
  if (!isRecord(sizes)) return { ...state, prefs };
  const moved = changeItems(state, (item) => {
    const size = sizes[item.id];
    return !isCountdownSize(item.countdownSize) && isCountdownSize(size)
      ? { ...item, countdownSize: size }
      : item;
  });
  return { ...moved, countdownSizesNeedPush: true };
}

export function makeCountdownsSmall(state: AppState): AppState {
  const small = (size: CountdownSize): CountdownSize => (size === "m" || size === "l" ? "s" : size);
  const changed = changeItems(state, (item) =>
    item.countdownSize ? { ...item, countdownSize: small(item.countdownSize) } : item,
  );
  const { countdownSizes: sizes } = state.prefs;
  if (!isRecord(sizes)) return changed;
  const countdownSizes = Object.fromEntries(
    Object.entries(sizes).map(([id, size]) => [id, small(size)] as const),
  );
  return { ...changed, prefs: { ...state.prefs, countdownSizes } };
}
