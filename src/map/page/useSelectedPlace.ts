import { useEffect, useEffectEvent, useMemo } from "react";
import { mapSymbolLabel } from "../../catalogue/mapSymbols";
import { resolvePlaceSymbol } from "../../catalogue/placeSymbols";
import { isPlaceInItems } from "../../catalogue/samePlace";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { navigation } from "../../shell/navigation/useNavigation";
import { showToast } from "../../state/toast";
import type { MapPlace } from "../../state/types";
import { assignPlaceToList } from "../places/assignPlaceToList";
import { askToRemovePlace } from "../places/placeRemoval";
import {
  effectivePlaceSymbol,
  isSuggestedSymbolActive,
  type MapSelection,
  placeFromCreateDecision,
  placeSaveButtonState,
  placeSaveDecision,
  togglePendingSymbol,
  unnamedPlace,
} from "../selection";
import { useKeyedState } from "../useKeyedState";
import { mapPlaceOperations } from "../useMapPlaces";
import { useMapPage } from "./mapPage";
import type { CartMap } from "./useCartMap";

const { addMapPlace, updateMapPlace } = mapPlaceOperations;

export type SelectedPlace = ReturnType<typeof useSelectedPlace>;

/** The symbol chosen for the selected place, and what the card's main button does with it. */
export function useSelectedPlace(
  selection: MapSelection,
  cart: CartMap,
  onCreated: (place: MapPlace) => void,
) {
  const { mode, saved, selectionKey, clearSelection } = useMapPage();
  const { symbols } = useMapSymbols();
  const cartMap = mode.kind === "cart";

  // Undefined until the user chooses; null when they have taken the choice back.
  const [picked, setPicked] = useKeyedState<string | null | undefined>(selectionKey, undefined);
  const suggested = useMemo(() => resolvePlaceSymbol(selection), [selection]);
  const pendingSymbol = picked === undefined ? (saved ? null : suggested) : picked;
  const changedSymbol = pendingSymbol === saved?.symbol ? null : pendingSymbol;
  const cardSymbol = effectivePlaceSymbol({ pendingSymbol, savedSymbol: saved?.symbol });
  const button = placeSaveButtonState({
    cartMap,
    saved: saved !== null,
    pickedSymbol: changedSymbol,
    inCart: isPlaceInItems(cart.items, selection),
  });

  const [closesWhenSaved, setClosesWhenSaved] = useKeyedState(selectionKey, false);
  const isDone = closesWhenSaved && saved !== null;
  const finish = useEffectEvent(() => {
    if (saved) onCreated(saved);
    clearSelection();
  });
  useEffect(() => {
    if (isDone) finish();
  }, [isDone]);

  function assign(place: Pick<MapPlace, "id" | "name" | "addr" | "symbol">): boolean {
    const name = (place.name || selection.name).trim() || unnamedPlace;
    const assigned = { ...selection, name, addr: place.addr, symbol: place.symbol || suggested };
    const symbolPicked = picked !== undefined;
    if (!mode.listId || !assignPlaceToList(mode.listId, assigned, { symbolPicked })) return false;
    cart.markAssigned(place.id);
    showToast(`Obchod „${name}" přiřazen ✓`);
    return true;
  }

  function savePickedPlace(): void {
    const decision = placeSaveDecision({ selected: selection, saved, pendingSymbol, suggested });
    const draft = placeFromCreateDecision(decision, { cartMap });
    if (draft) {
      setClosesWhenSaved(true);
      navigation.navigate("mapPlaceNew", draft);
      return;
    }
    if (decision.type === "create") {
      const { type: _, ...place } = decision;
      if (!assign({ ...place, id: addMapPlace(place) })) {
        showToast("Místo se uložilo do mapy, ale do košíku ho nešlo přidat");
      }
    } else if (saved && decision.type === "update") {
      const { symbol } = decision;
      updateMapPlace(saved.id, { symbol });
      if (cartMap) assign({ ...saved, symbol });
      else showToast(`Přeznačeno na „${mapSymbolLabel(symbol, symbols)}" ✓`);
    } else if (saved) assign(saved);
    clearSelection();
  }

  async function remove(place: MapPlace): Promise<void> {
    if (await askToRemovePlace(place)) clearSelection();
  }

  return {
    suggested,
    pendingSymbol,
    changedSymbol,
    cardSymbol,
    activeSuggestion: isSuggestedSymbolActive({ suggested, cardSymbol }) ? suggested : null,
    button,
    pickSymbol: (code: string) => setPicked(togglePendingSymbol(pendingSymbol, code)),
    press: () => (saved && button.label === "Odstranit" ? remove(saved) : savePickedPlace()),
  };
}
