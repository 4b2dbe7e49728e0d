import { Page } from "framework7-react";
import { Pills } from "../../shell/controls/Pills";
import { DealCards, DealsHeader, useDeals } from "../../shops/deals";

export default function DealsPage() {
  const { deals, shown, filters, shop, chooseShop } = useDeals();
  return (
    <Page name="deals">
      <DealsHeader />
      {deals.length > 0 && (
        <Pills
          label="Obchody"
          options={filters}
          isChosen={(value) => value === shop}
          onChoose={chooseShop}
        />
      )}
      <DealCards deals={deals} shown={shown} />
    </Page>
  );
}
