import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { useAppState } from "../../state/useAppState";
import { useSettings } from "../../state/useSettings";
import "./MapSymbolFilterSheet.css";
import { filterGroups, toggleCodes } from "./symbolFilter";

interface MapSymbolFilterSheetProps {
  /** Empty when every symbol shows. */
  selected: readonly string[];
  onChange: (selected: string[]) => void;
  onClose: () => void;
}

const Dot = ({ color }: { color?: string }) =>
  color && <i className="map-filter-dot" style={{ backgroundColor: color }} />;

export function MapSymbolFilterSheet({ selected, onChange, onClose }: MapSymbolFilterSheetProps) {
  const places = useAppState((state) => state.mapPlaces);
  const groups = filterGroups(places, useMapSymbols().custom, selected);
  const { prefs, setPrefs } = useSettings();

  return (
    <OverlaySheet
      title="Filtr symbolů"
      subtitle="Zobrazit v mapě jen vybrané symboly"
      onClose={onClose}
    >
      <div className="map-filter" role="group" aria-label="Zobrazit jen vybrané symboly">
        {places.some((place) => place.sharedBy) && (
          <button
            type="button"
            className="pill"
            aria-pressed={prefs.familyPlaces}
            onClick={() => setPrefs({ familyPlaces: !prefs.familyPlaces })}
          >
            <span aria-hidden>👪</span>
            Místa rodiny
          </button>
        )}
        {!groups.length && <p className="map-filter-empty">Zatím nemáš v mapě nic označené.</p>}
        {groups.map(({ id, name, color, symbols }) => {
          const codes = symbols.map(({ code }) => code);
          const chosen = codes.filter((code) => selected.includes(code)).length;
          return (
            <section key={id}>
              <button
                type="button"
                className="map-filter-group"
                aria-pressed={chosen === codes.length || (chosen > 0 && "mixed")}
                onClick={() => onChange(toggleCodes(selected, codes))}
              >
                <Dot color={color} />
                {name}
              </button>
              <div className="map-filter-symbols">
                {symbols.map(({ code, emoji, label, color }) => (
                  <button
                    key={code}
                    type="button"
                    className="pill"
                    aria-pressed={selected.includes(code)}
                    onClick={() => onChange(toggleCodes(selected, [code]))}
                  >
                    <span aria-hidden>{emoji}</span>
                    {label}
                    <Dot color={color} />
                  </button>
                ))}
              </div>
            </section>
          );
        })}
      </div>
      <div className="sheet-foot">
        <button
          type="button"
          className="btn"
          disabled={!selected.length}
          onClick={() => onChange([])}
        >
          Zobrazit vše
        </button>
        <button type="button" className="btn btn--primary" onClick={onClose}>
          Hotovo
        </button>
      </div>
    </OverlaySheet>
  );
}
