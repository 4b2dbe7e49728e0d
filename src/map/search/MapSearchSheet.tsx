import { ChevronDown, ChevronUp, Search, X } from "lucide-react";
import { useEffect, useRef } from "react";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { useOverlayBackClose } from "../../shell/sheets/useOverlayBackClose";
import { useSheetDrag } from "../../shell/sheets/useSheetDrag";
import { useBusy } from "../../state/busy";
import type { MapyCategory, MapyPlace } from "../../sync/calls/mapy";
import type { Point } from "../../utils/geo";
import { placeDisplayName } from "../foundPlaces";
import { useKeyedState } from "../useKeyedState";
import { CategoryTiles } from "./CategoryTiles";
import { FoundPlaces } from "./FoundPlaces";
import "./MapSearchSheet.css";
import { addMapSearchRecent } from "./recents";
import { type PlaceSearchOptions, usePlaceSearch } from "./usePlaceSearch";

interface MapSearchSheetProps extends PlaceSearchOptions {
  /** The map is starting or hidden. */
  disabled: boolean;
  categories: readonly MapyCategory[];
  maxCategories: number;
  origin: Point | null;
  onPick: (place: MapyPlace) => void;
  onOpen: () => void;
}

/** Until the sheet has slid in, the on-screen keyboard would make it jump. */
const focusDelayMs = 280;

/** A search bar over the map that opens into a sheet. It only finds places; the page shows them. */
export function MapSearchSheet(props: MapSearchSheetProps) {
  const { open, disabled, onOpen, onClose } = props;
  const search = usePlaceSearch(props);
  const { text, categoryResults } = search;
  const [expanded, setExpanded] = useKeyedState(`${open} ${text}`, false);
  const field = useRef<HTMLInputElement>(null);
  const searchButton = useRef<HTMLButtonElement>(null);
  const openedByKeyboard = useRef(false);
  const { ref: dragRoot } = useSheetDrag(onClose, { enabled: open });
  useOverlayBackClose(onClose, { enabled: open, inPage: true, closeOnEscape: true });
  useBusy(search.loading);

  useEffect(() => {
    if (!open) return;
    const timer = setTimeout(() => field.current?.focus({ preventScroll: true }), focusDelayMs);
    return () => {
      clearTimeout(timer);
      // Also dismisses the on-screen keyboard.
      searchButton.current?.focus({ preventScroll: true, focusVisible: openedByKeyboard.current });
    };
  }, [open]);

  function type(next: string): void {
    search.leaveResults();
    search.setText(next);
  }

  function showAll(): void {
    if (search.hasQuery) field.current?.blur();
    search.showAllMatches();
  }

  function pick(place: MapyPlace): void {
    addMapSearchRecent(place);
    search.setText(placeDisplayName(place));
    props.onPick(place);
    onClose();
  }

  const isFilled = expanded || categoryResults !== null;
  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: Escape does the same */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: see above */}
      {open && <div className="map-search-backdrop" onClick={onClose} />}
      <search ref={dragRoot} className="map-search" data-open={open}>
        {open && <div className="sheet-handle" />}
        <div className="map-search-top">
          {/* biome-ignore lint/a11y/useKeyWithClickEvents: the icon button opens it by keyboard */}
          <form
            className={open ? "map-search-bar" : "map-search-bar map-plate"}
            onClick={(event) => {
              if (open || disabled) return;
              event.preventDefault();
              openedByKeyboard.current = event.detail === 0;
              onOpen();
            }}
            onSubmit={(event) => {
              event.preventDefault();
              if (open) showAll();
            }}
          >
            <button
              ref={searchButton}
              type="submit"
              className="icon-btn"
              aria-label={open ? "Ukázat v mapě" : "Hledat místo"}
              disabled={disabled}
            >
              <Search />
            </button>
            <input
              ref={field}
              type="search"
              enterKeyHint="search"
              autoComplete="off"
              placeholder="Obchod, restaurace, pláž, adresa…"
              tabIndex={open ? 0 : -1}
              disabled={disabled}
              value={text}
              onChange={(event) => type(event.target.value)}
            />
            {search.loading && <SpinnerIcon />}
            {open && text && (
              <button
                type="button"
                className="icon-btn"
                aria-label="Smazat hledání"
                onClick={() => {
                  type("");
                  field.current?.focus();
                }}
              >
                <X />
              </button>
            )}
          </form>
          {open && (
            <button
              type="button"
              className="btn btn--text"
              aria-label="Zrušit hledání"
              onClick={onClose}
            >
              Zrušit
            </button>
          )}
        </div>

        {open && (isFilled || text) && (
          <div className="map-search-places">
            <FoundPlaces search={search} origin={props.origin} onPick={pick} onShowAll={showAll} />
          </div>
        )}
        {open && text && !categoryResults && (
          <button
            type="button"
            className="map-search-divider"
            aria-label={expanded ? "Zobrazit i typy míst" : "Rozbalit návrhy míst"}
            onClick={() => setExpanded(!expanded)}
          >
            {expanded ? <ChevronUp size={18} /> : <ChevronDown size={18} />}
          </button>
        )}
        {open && !isFilled && (
          <CategoryTiles
            categories={props.categories}
            maxCategories={props.maxCategories}
            search={search}
          />
        )}
      </search>
    </>
  );
}
