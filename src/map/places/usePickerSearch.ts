import { useEffect, useEffectEvent, useState } from "react";
import {
  type MapyConfig,
  type MapyPlace,
  type SearchArea,
  suggestMapyPlaces,
} from "../../sync/calls/mapy";
import { useAnnouncedCount } from "../search/useAnnouncedCount";

const debounceMs = 300;
const minQueryLength = 2;

interface Search {
  /** Null while no list is shown. */
  results: MapyPlace[] | null;
  searching: boolean;
  error: string | null;
}

const idle: Search = { results: null, searching: false, error: null };

/** Searches as the user types. `getNear` gives null until the map exists. */
export function usePickerSearch(config: MapyConfig | null, getNear: () => SearchArea | null) {
  const [text, setText] = useState("");
  const [search, setSearch] = useState(idle);
  const query = text.trim();
  const unavailable = config?.enabled === false;
  const near = useEffectEvent(getNear);

  useEffect(() => {
    if (query.length < minQueryLength) return setSearch(idle);
    if (unavailable) {
      return setSearch({ ...idle, error: "Hledání není dostupné — vyber místo ťuknutím do mapy." });
    }
    let isWanted = true;
    setSearch((last) => ({ ...last, searching: true }));
    const timer = setTimeout(async () => {
      const results = await suggestMapyPlaces(query, near()).catch(() => null);
      if (!isWanted) return;
      if (results) setSearch({ ...idle, results });
      else setSearch((last) => ({ ...last, searching: false, error: "Hledání se nepodařilo." }));
    }, debounceMs);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [query, unavailable]);
  useAnnouncedCount(search.searching || search.error ? null : search.results);

  const closeResults = () => setSearch((last) => ({ ...last, results: null }));
  return { ...search, text, setText, closeResults };
}
