import { useSetAtom } from "jotai";
import { useState } from "react";
import { useNavigation } from "../shell/navigation/useNavigation";
import { useIsDesktop } from "../shell/useIsDesktop";
import type { FoundRecords } from "./FoundRecords";
import { SearchLayer } from "./SearchLayer";
import { searchOpenAtom } from "./searchOpenAtom";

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

/** Searches lists, items and recipes. On a desktop it also offers navigation commands. */
export function SearchPalette({ Results }: { Results?: typeof FoundRecords }) {
  const isDesktop = useIsDesktop();
  const [query, setQuery] = useState("");
  const setOpen = useSetAtom(searchOpenAtom);
  const close = () => setOpen(false);

  return (
    <SearchLayer
      label="Hledat"
      placeholder={
        isDesktop
          ? "Hledat položky, košíky, nebo napsat příkaz… (Ctrl+K)"
          : "Hledat položky, košíky, recepty…"
      }
      query={query}
      onQuery={setQuery}
      onClose={close}
    >
      {query.trim()
        ? Results && <Results query={query} onChoose={close} />
        : isDesktop && <NavCommands onChoose={close} />}
    </SearchLayer>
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
            navigate(route, undefined, { asksFirst: true });
          }}
        >
          {label}
        </button>
      ))}
    </section>
  );
}
