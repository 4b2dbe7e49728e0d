import { Group, ListFilter, MapPinned, Radar, Spotlight, Ungroup } from "lucide-react";
import { useState } from "react";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { useSettings } from "../../state/useSettings";
import { MapSymbolFilterSheet } from "./MapSymbolFilterSheet";
import { useMapPage, usePageClass } from "./mapPage";
import { OwnPosition } from "./OwnPosition";
import type { CartMap } from "./useCartMap";
import type { SearchResults } from "./useSearchResults";

interface FilterProps {
  symbolFilter: readonly string[];
  onSymbolFilter: (codes: string[]) => void;
}

function FilterButton({ symbolFilter, onSymbolFilter }: FilterProps) {
  const { isCurrent, isListView } = useMapPage();
  const [open, setOpen] = useState(false);
  if (open && (isListView || !isCurrent)) setOpen(false);
  return (
    <>
      <button
        type="button"
        className="icon-btn"
        aria-label="Filtr symbolů"
        title="Filtr symbolů"
        aria-expanded={open}
        onClick={() => setOpen(!open)}
      >
        <ListFilter />
        {symbolFilter.length > 0 && <span className="count-badge">{symbolFilter.length}</span>}
      </button>
      {open && (
        <MapSymbolFilterSheet
          selected={symbolFilter}
          onChange={onSymbolFilter}
          onClose={() => setOpen(false)}
        />
      )}
    </>
  );
}

const symbolModes = {
  group: { label: "Symboly: seskupené", Icon: Group, next: "plain" },
  plain: { label: "Symboly: každý zvlášť", Icon: Ungroup, next: "spotlight" },
  spotlight: { label: "Symboly: zvýrazněné na ztmavené mapě", Icon: Spotlight, next: "group" },
} as const;

function SymbolModeButton() {
  const { prefs, setPrefs } = useSettings();
  const mode = prefs.mapSymbolMode;
  const { label, Icon, next } = symbolModes[mode] ?? symbolModes.plain;
  usePageClass("is-spotlight", mode === "spotlight");
  return (
    <button
      type="button"
      className={mode === "plain" ? "icon-btn" : "icon-btn is-on"}
      aria-label={`Zobrazení symbolů — ${label}`}
      title={label}
      onClick={() => setPrefs({ mapSymbolMode: next })}
    >
      <Icon />
    </button>
  );
}

function AroundButton({ results }: { results: SearchResults }) {
  const { config } = useMapPage();
  const isOn = results.set?.kind === "around";
  const isFar = !isOn && !results.mayAskAround;
  return (
    <button
      type="button"
      className={isFar ? "icon-btn is-far" : "icon-btn"}
      aria-label="Vše kolem"
      title={isFar ? "Vše kolem — nejdřív mapu přibliž" : "Vše kolem"}
      aria-pressed={isOn}
      disabled={!config?.enabled}
      onClick={results.toggleAround}
    >
      {results.searching && !isOn ? <SpinnerIcon /> : <Radar />}
    </button>
  );
}

export function MapTools(props: FilterProps & { cart: CartMap; results: SearchResults }) {
  const { cart, results, ...filter } = props;
  const { mode } = useMapPage();
  return (
    <div className="map-tools map-plate">
      {mode.kind !== "community" && <FilterButton {...filter} />}
      {mode.listId && (
        <button
          type="button"
          className="icon-btn"
          aria-label="Moje místa z hlavní mapy"
          title={cart.showsMyPlaces ? "Moje místa — skrýt" : "Moje místa — zobrazit"}
          aria-pressed={cart.showsMyPlaces}
          onClick={() => cart.setShowsMyPlaces(!cart.showsMyPlaces)}
        >
          <MapPinned />
        </button>
      )}
      <SymbolModeButton />
      <AroundButton results={results} />
      <OwnPosition />
    </div>
  );
}
