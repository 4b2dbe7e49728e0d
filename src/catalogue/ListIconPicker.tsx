/*
 * Lets the user choose an emoji for a list or a recipe from a searchable catalogue. A click on an
 * icon only changes the local selection; the confirm button remembers it as recent and hands it to
 * the caller. The catalogue is loaded on demand, so until it arrives the sheet shows just the
 * search field and the recent icons. The collection decides the texts, the recents and the
 * catalogue together.
 */
import { useEffect, useState } from "react";
import { loadOrReload } from "../shell/routes/chunkReload";
import { OverlaySheet } from "../shell/sheets/OverlaySheet";
import { useIsDesktop } from "../shell/useIsDesktop";
import { type IconCollection, readIconRecents, rememberIconRecent } from "./iconRecents";
import { filterIconSections, type IconSection } from "./iconSearch";
import "./ListIconPicker.css";

/**
 * Indexed by IconCollection, so a further collection needs its texts here and its own entry in the
 * catalogues that useIconCatalogue stores.
 */
const iconPickerCollections = {
  list: {
    title: "Vyber ikonu košíku",
    subtitle: "Ikony z různých odvětví — od potravin po dílnu",
    placeholder: "Hledat ikonu — chleba, vrtačka…",
  },
  recipe: {
    title: "Vyber ikonu receptu",
    subtitle: "Jídla, suroviny a kuchyň — pro recepty",
    placeholder: "Hledat ikonu — pizza, kuře, dort…",
  },
};

interface ListIconPickerProps {
  /** The initial selection. */
  value?: string | null;
  collection?: IconCollection;
  /**
   * Replaces only the heading; the subtitle and the placeholder still follow the collection.
   */
  title?: string;
  /** The caller unmounts the picker in both callbacks. */
  onCancel: () => void;
  onPick: (emoji: string) => void;
}

export function ListIconPicker({
  value,
  collection = "list",
  title,
  onCancel,
  onPick,
}: ListIconPickerProps) {
  const isDesktop = useIsDesktop();
  const texts = iconPickerCollections[collection];
  // Starts from value and then goes its own way: a later change of the prop has no effect while
  // the picker is mounted.
  const [selected, setSelected] = useState(value);
  const [query, setQuery] = useState("");
  // Read once on mount by the lazy initialiser, so typing doesn't read the recents again.
  const [recents] = useState(() => readIconRecents(collection));
  const catalogue = useIconCatalogue(collection);

  // Stays undefined while the catalogue is loading, which differs from an empty array. The message
  // that nothing matches therefore appears only after a real search, not during loading.
  const found = catalogue && filterIconSections(catalogue, query);
  // The recent icons come first, but only without a search. A query of mere spaces counts as none,
  // because it is trimmed here.
  const sections = [
    ...(recents.length > 0 && !query.trim() ? [recentSection(recents)] : []),
    ...(found ?? []),
  ];

  // The selection survives a search that filters its icon out of view, so this may pick an emoji
  // that isn't on screen. An empty selection is ignored. Remembering comes before onPick, since
  // the caller unmounts the picker there.
  const pick = () => {
    if (!selected) return;
    rememberIconRecent(selected, collection);
    onPick(selected);
  };

  // data-autofocus is an empty string on a desktop and undefined elsewhere, which makes React
  // leave the attribute out. An emoji that is both recent and in the catalogue shows as pressed in
  // both places, as the selection is compared by emoji alone.
  return (
    <OverlaySheet title={title ?? texts.title} subtitle={texts.subtitle} onClose={onCancel}>
      <input
        type="search"
        className="field icon-picker__search"
        placeholder={texts.placeholder}
        aria-label="Hledat ikonu podle názvu"
        autoComplete="off"
        enterKeyHint="search"
        data-autofocus={isDesktop ? "" : undefined}
        value={query}
        onChange={(event) => setQuery(event.target.value)}
      />
      <div className="icon-picker__sections">
        {found?.length === 0 && (
          <p className="icon-picker__nothing">Žádná ikona tomu neodpovídá.</p>
        )}
        {sections.map(({ key, label, icons }) => (
          <section key={key}>
            <h3>{label}</h3>
            <div className="icon-picker__icons">
              {icons.map(({ emoji }) => (
                <button
                  key={emoji}
                  type="button"
                  aria-label={`Ikona ${emoji}`}
                  aria-pressed={emoji === selected}
                  onClick={() => setSelected(emoji)}
                >
                  {emoji}
                </button>
              ))}
            </div>
          </section>
        ))}
      </div>
      <div className="sheet-foot">
        <button type="button" className="btn" onClick={onCancel}>
          Zrušit
        </button>
        <button type="button" className="btn btn--primary" disabled={!selected} onClick={pick}>
          Použít
        </button>
      </div>
    </OverlaySheet>
  );
}

function recentSection(recents: string[]): IconSection {
  // The stems can stay empty because this section never passes through filterIconSections.
  const icons = recents.map((emoji) => ({ emoji, stems: [] }));
  // The key must differ from the section keys of the catalogue, as they are React keys side by
  // side.
  return { key: "recent", label: "Naposledy použité", icons };
}

/** Lazy-loads the catalogue; undefined until it arrives. */
function useIconCatalogue(collection: IconCollection): IconSection[] | undefined {
  // Holds both collections at once, since one module exports the two of them; a change of
  // collection then needs no second load.
  const [catalogues, setCatalogues] = useState<Record<IconCollection, IconSection[]>>();
  useEffect(() => {
    // The second callback swallows a failed load. The state then stays undefined, and the picker
    // goes on with the recent icons only.
    loadOrReload(() => import("./iconCatalogue"), "iconCatalogue").then(
      ({ listIconCatalogue: list, recipeIconCatalogue: recipe }) => setCatalogues({ list, recipe }),
      () => {},
    );
  }, []);
  return catalogues?.[collection];
}
