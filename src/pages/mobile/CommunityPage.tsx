import { Page } from "framework7-react";
import { useAtomValue } from "jotai";
import { useState } from "react";
import { AreaPanel, ClearAreaButton } from "../../community/catalogue/AreaPanel";
import { CommunityCards } from "../../community/catalogue/CommunityCards";
import { CommunitySearch } from "../../community/catalogue/CommunitySearch";
import { catalogueArea, useCommunity } from "../../community/catalogue/useCommunity";
import { loadingState, signedOutState } from "../../community/vocabulary";
import { vicinityAtom } from "../../map/mapAtoms";
import { EmptyState } from "../../shell/controls/EmptyState";
import { SearchLineIcon } from "../../shell/icons";
import { SubHeader } from "../../shell/navigation/SubHeader";
import { useNavigation } from "../../shell/navigation/useNavigation";
import type { CommunityList } from "../../sync/calls/community";

export default function CommunityPage() {
  const { navigate, up } = useNavigation();
  const area = catalogueArea(useAtomValue(vicinityAtom));
  const catalogue = useCommunity(area);
  const { isLogged, error, loaded, loading, lists, placesInArea } = catalogue;
  const [isSearching, setSearching] = useState(false);

  function closeSearch(): void {
    setSearching(false);
    catalogue.setSearch("");
  }

  function open({ id }: CommunityList): void {
    closeSearch();
    navigate("communityDetail", String(id));
  }

  function content() {
    if (!isLogged) return <EmptyState {...signedOutState} />;
    if (error) return <EmptyState emoji="📡" title="Komunita se nenačetla" hint={error} />;
    if (lists.length) {
      return (
        <>
          {area && placesInArea > 0 && (
            <AreaPanel radiusKm={area.radiusKm} placeCount={placesInArea} />
          )}
          <CommunityCards catalogue={catalogue} covered={isSearching} onOpen={open} />
        </>
      );
    }
    if (!loaded || loading) return <EmptyState {...loadingState} />;
    return area && !placesInArea ? (
      <>
        <EmptyState
          emoji="📍"
          title="V tomhle okolí nic není"
          hint="Žádné místo veřejného košíku nespadá do kruhu na mapě"
        />
        <ClearAreaButton label="Zrušit filtr" />
      </>
    ) : (
      <EmptyState
        emoji="👥"
        title="Zatím tu nic není"
        hint="Publikuj svůj seznam míst v menu košíku a bude tu první"
      />
    );
  }

  return (
    <Page name="community">
      <SubHeader
        title="Komunita"
        subtitle="Veřejné seznamy míst od ostatních"
        onBack={up}
        action={isLogged ? () => setSearching(true) : undefined}
        actionLabel="Hledat"
        actionIcon={<SearchLineIcon />}
      />
      {content()}
      {isSearching && (
        <CommunitySearch catalogue={catalogue} area={area} onOpen={open} onClose={closeSearch} />
      )}
    </Page>
  );
}
