import { useSetAtom } from "jotai";
import { useEffect, useRef, useState } from "react";
import { SearchLineIcon } from "../shell/icons";
import { useNavigation } from "../shell/navigation/useNavigation";
import { keepFocusIn } from "../shell/sheets/sheetFocus";
import { useOverlayBackClose } from "../shell/sheets/useOverlayBackClose";
import { useIsDesktop } from "../shell/useIsDesktop";
import { searchOpenAtom } from "../state/interfaceAtoms";
import { FoundRecords } from "./FoundRecords";
import "./SearchPalette.css";

const paletteNavCommands = [
  { route: "home", label: "Přejít na Domů" },
  { route: "basket", label: "Přejít na Seznam" },
  { route: "baskets", label: "Přejít na Košíky" },
  { route: "mapPlaces", label: "Přejít na Mapu" },
  { route: "calendar", label: "Přejít na Kalendář" },
  { route: "recipes", label: "Přejít na Recepty" },
  { route: "settings", label: "Otevřít Nastavení" },
  { route: "newList", label: "Nový košík" },
] as const;

/** Searches what the user has written down; on a desktop it also leads to the pages. */
export function SearchPalette() {
  const isDesktop = useIsDesktop();
  const [query, setQuery] = useState("");
  const setOpen = useSetAtom(searchOpenAtom);
  const close = () => setOpen(false);
  useOverlayBackClose(close);
  const layer = useRef<HTMLDivElement>(null);
  useEffect(() => (layer.current ? keepFocusIn(layer.current) : undefined), []);

  return (
    <div
      ref={layer}
      className={isDesktop ? "search-overlay search-overlay--desk" : "search-overlay"}
    >
      <div className="search-palette">
        <h2 className="sheet-title sr-only">Hledat</h2>
        <div className="search-bar">
          <SearchLineIcon />
          <input
            data-autofocus
            aria-label="Hledat"
            autoComplete="off"
            enterKeyHint="search"
            placeholder={
              isDesktop
                ? "Hledat položky, košíky, nebo napsat příkaz… (Ctrl+K)"
                : "Hledat položky, košíky, recepty…"
            }
            value={query}
            onChange={(event) => setQuery(event.target.value)}
          />
          <button type="button" className="icon-btn" aria-label="Zavřít" onClick={close}>
            ✕
          </button>
        </div>
        <div className="search-results">
          {query.trim() ? (
            <FoundRecords query={query} onChoose={close} />
          ) : (
            isDesktop && <NavCommands onChoose={close} />
          )}
        </div>
      </div>
    </div>
  );
}

function NavCommands({ onChoose }: { onChoose: () => void }) {
  const { navigate } = useNavigation();
  return (
    <section>
      <h3>Navigace</h3>
      {paletteNavCommands.map(({ route, label }) => (
        <button
          key={route}
          type="button"
          className="search-row"
          data-testid={`command-nav-${route}`}
          onClick={() => {
            onChoose();
            navigate(route);
          }}
        >
          {label}
        </button>
      ))}
    </section>
  );
}
