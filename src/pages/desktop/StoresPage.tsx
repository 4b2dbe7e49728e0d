import { Page } from "framework7-react";
import { DeskColumns, SideRow, SideSection } from "../../shops/DeskColumns";
import { StoreCards, StoresHeader } from "../../shops/StoreCards";
import { addStoreByHand, openStore, pickStoresOnMap } from "../../shops/storeNavigation";
import { StoreLogo } from "../../shops/storeParts";
import { useStores } from "../../shops/useStores";

export default function StoresPage() {
  const { stores } = useStores();
  const favorites = stores.filter(({ fav }) => fav);
  const side = (
    <>
      <SideSection title="Přidat">
        <SideRow icon="🗺️" label="Vybrat na mapě" onClick={pickStoresOnMap} />
        <SideRow icon="✏️" label="Zadat ručně" onClick={addStoreByHand} />
      </SideSection>
      {favorites.length > 0 && (
        <SideSection title="Oblíbené">
          {favorites.map((store) => (
            <SideRow
              key={store.id}
              icon={<StoreLogo store={store} />}
              label={store.name}
              onClick={() => openStore(store.id)}
            />
          ))}
        </SideSection>
      )}
    </>
  );
  return (
    <Page name="stores" className="desk-page desk-page-stores">
      <StoresHeader />
      <DeskColumns side={side} title={`Všechny prodejny (${stores.length})`}>
        <StoreCards />
      </DeskColumns>
    </Page>
  );
}
