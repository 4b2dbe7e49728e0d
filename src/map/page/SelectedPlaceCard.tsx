import { Plus } from "lucide-react";
import type { ReactNode } from "react";
import { mapSymbolEmoji, mapSymbolLabel } from "../../catalogue/mapSymbols";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { TrashIcon } from "../../shell/icons";
import { navigation } from "../../shell/navigation/useNavigation";
import { useAppState } from "../../state/useAppState";
import {
  isSuggestedSymbolActive,
  type MapSelection,
  recentSymbolCodes,
  symbolStrip,
} from "../selection";
import { useKeyedState } from "../useKeyedState";
import { MapPlaceCard } from "./MapPlaceCard";
import { useMapPage } from "./mapPage";
import type { CartMap } from "./useCartMap";
import { useSelectedPlace } from "./useSelectedPlace";

interface SelectedPlaceCardProps {
  selection: MapSelection;
  cart: CartMap;
  vicinityButton: ReactNode;
}

const stars = (rating?: number | null) =>
  rating && rating >= 1 && rating <= 5 ? ` · ${"★".repeat(rating).padEnd(5, "☆")}` : "";

export function SelectedPlaceCard({ selection, cart, vicinityButton }: SelectedPlaceCardProps) {
  const { saved, resolving, selectionKey, clearSelection } = useMapPage();
  const { symbols } = useMapSymbols();
  const recent = recentSymbolCodes(
    useAppState((state) => state.mapPlaces),
    symbols,
  );
  const place = useSelectedPlace(selection, cart);
  const { suggested, pendingSymbol, changedSymbol, cardSymbol, button } = place;
  const [expanded, setExpanded] = useKeyedState(selectionKey, false);

  const { name, label, address } = selection;
  const isSuggesting = isSuggestedSymbolActive({ suggested, cardSymbol });
  const deletes = button.label === "Odstranit";
  const line = (code: string | null | undefined, what: string, tail = "") => (
    <p className="map-card-line">
      {`${mapSymbolEmoji(code, symbols)} ${what}: ${mapSymbolLabel(code, symbols)}${tail}`}
    </p>
  );

  return (
    <MapPlaceCard
      title={resolving ? "Hledám místo…" : name}
      subtitle={resolving || label === name ? null : label}
      address={address}
      ariaLabel={`Místo ${name}`}
      expanded={expanded}
      onExpandedChange={setExpanded}
      onClose={clearSelection}
      onEdit={saved ? () => navigation.navigate("mapPlaceEdit", saved.id) : undefined}
      editLabel={`Upravit místo ${saved?.name ?? ""}`}
      topLeft={vicinityButton}
      footer={
        <button
          type="button"
          className={deletes ? "btn" : "btn btn--primary"}
          disabled={button.disabled}
          onClick={place.press}
        >
          {deletes && <TrashIcon />}
          {button.label === "Přidat" && <Plus />}
          {button.label}
        </button>
      }
    >
      <div className="map-card-symbols">
        {symbolStrip([suggested, pendingSymbol, saved?.symbol, ...recent], symbols).map(
          (symbol) => (
            <button
              key={symbol.code}
              type="button"
              className={isSuggesting && symbol.code === suggested ? "is-suggested" : undefined}
              title={symbol.label}
              aria-label={symbol.label}
              aria-pressed={symbol.code === cardSymbol}
              onClick={() => place.pickSymbol(symbol.code)}
            >
              {symbol.emoji}
            </button>
          ),
        )}
      </div>
      {changedSymbol
        ? line(changedSymbol, "Vybráno", ` — potvrdí tlačítko „${button.label}"`)
        : isSuggesting && !saved && !resolving && line(suggested, "Navrženo podle místa")}
      {saved && line(saved.symbol, "Označeno", stars(saved.rating))}
    </MapPlaceCard>
  );
}
