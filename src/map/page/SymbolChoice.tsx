import { MapSymbolPicker } from "../../catalogue/MapSymbolPicker";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { navigation } from "../../shell/navigation/useNavigation";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { useAppState } from "../../state/useAppState";
import { recentSymbolCodes, symbolStrip } from "../selection";
import { useKeyedState } from "../useKeyedState";
import { useMapPage } from "./mapPage";
import type { SelectedPlace } from "./useSelectedPlace";

/** The card's row of likely symbols, and the popup with all of them. */
export function SymbolChoice({ place, name }: { place: SelectedPlace; name: string }) {
  const { saved, selectionKey, isCurrent } = useMapPage();
  const { symbols, custom } = useMapSymbols();
  const places = useAppState((state) => state.mapPlaces);
  const [popupOpen, setPopupOpen] = useKeyedState(`${selectionKey} ${isCurrent}`, false);
  const closePopup = () => setPopupOpen(false);
  const { suggested, pendingSymbol, cardSymbol, activeSuggestion, pickSymbol } = place;
  const recent = recentSymbolCodes(places, symbols);
  const strip = symbolStrip([suggested, pendingSymbol, saved?.symbol, ...recent], symbols);

  return (
    <div className="map-card-symbols">
      {strip.map(({ code, emoji, label }) => (
        <button
          key={code}
          type="button"
          className={code === activeSuggestion ? "is-suggested" : undefined}
          title={label}
          aria-label={label}
          aria-pressed={code === cardSymbol}
          onClick={() => pickSymbol(code)}
        >
          {emoji}
        </button>
      ))}
      <button
        type="button"
        className="map-card-more"
        aria-label="Kategorie místa"
        title="Kategorie místa"
        onClick={() => setPopupOpen(true)}
      >
        •••
      </button>
      {popupOpen && (
        <OverlaySheet
          title="Kategorie místa"
          subtitle={`${name ? `Pro „${name}" — vyber` : "Vyber"} kategorii, nebo založ novou s ikonkou`}
          closeButton
          onClose={closePopup}
        >
          <MapSymbolPicker
            symbols={symbols}
            custom={custom}
            value={cardSymbol}
            suggested={suggested}
            recent={recent}
            onPick={(code) => {
              pickSymbol(code);
              closePopup();
            }}
            onCreateCustom={() => {
              closePopup();
              navigation.navigate("mapCategoryNew");
            }}
          />
        </OverlaySheet>
      )}
    </div>
  );
}
