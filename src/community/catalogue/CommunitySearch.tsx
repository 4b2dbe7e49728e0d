import { useEffect, useState } from "react";
import { createPortal } from "react-dom";
import { SearchLayer } from "../../search/SearchLayer";
import { Pills } from "../../shell/controls/Pills";
import type { CommunityArea, CommunityList } from "../../sync/calls/community";
import { communitySortOptions } from "../vocabulary";
import { AreaPanel, ClearAreaButton } from "./AreaPanel";
import { CommunityCards } from "./CommunityCards";
import "./CommunitySearch.css";
import type { Catalogue } from "./useCommunity";

const debounceMs = 350;

interface CommunitySearchProps {
  catalogue: Catalogue;
  area: CommunityArea | null;
  onOpen: (list: CommunityList) => void;
  onClose: () => void;
}

export function CommunitySearch({ catalogue, area, onOpen, onClose }: CommunitySearchProps) {
  const { sort, setSort, setSearch, placesInArea } = catalogue;
  const [typed, setTyped] = useState(catalogue.search);
  useEffect(() => {
    const timer = setTimeout(() => setSearch(typed.trim()), debounceMs);
    return () => clearTimeout(timer);
  }, [typed, setSearch]);

  return createPortal(
    <SearchLayer
      className="community-search"
      label="Hledat v Komunitě"
      placeholder="Hledat název, místo, autora…"
      query={typed}
      onQuery={setTyped}
      onClose={onClose}
      closeOnEscape
    >
      <Pills
        label="Řazení"
        options={communitySortOptions}
        isChosen={(value) => value === sort}
        onChoose={setSort}
      />
      {area &&
        (placesInArea ? (
          <AreaPanel radiusKm={area.radiusKm} placeCount={placesInArea} />
        ) : (
          <ClearAreaButton label="Zrušit filtr okolí" />
        ))}
      {typed.trim() && <Results catalogue={catalogue} onOpen={onOpen} />}
    </SearchLayer>,
    document.querySelector(".app") ?? document.body,
  );
}

function Results({ catalogue, onOpen }: Pick<CommunitySearchProps, "catalogue" | "onOpen">) {
  const { error, lists, loading, search } = catalogue;
  // Until the first pause in typing, the lists are still the whole catalogue.
  if (!error && search && lists.length) {
    return <CommunityCards catalogue={catalogue} onOpen={onOpen} />;
  }
  return (
    <p className="search-nothing" role="status">
      {error ?? (loading || !search ? "Hledám…" : "Nic nenalezeno")}
    </p>
  );
}
