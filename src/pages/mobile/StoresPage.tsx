import { Page } from "framework7-react";
import { StoreCards, StoresHeader } from "../../shops/StoreCards";
import { pickStoresOnMap } from "../../shops/storeNavigation";
import "./StoresPage.css";

export default function StoresPage() {
  return (
    <Page name="stores">
      <StoresHeader />
      <button
        type="button"
        className="btn btn--primary btn--wide store-pick-button"
        onClick={pickStoresOnMap}
      >
        <span aria-hidden>🗺️</span>
        Vybrat na mapě
      </button>
      <StoreCards />
    </Page>
  );
}
