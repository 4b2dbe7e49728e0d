import { Page } from "framework7-react";
import { DeskColumns, SideRow, SideSection } from "../../shops/DeskColumns";
import { DealCards, DealsHeader, useDeals } from "../../shops/deals";

export default function DealsPage() {
  const { deals, shown, filters, shop, chooseShop } = useDeals();
  const side = (
    <SideSection title="Obchody">
      {filters.map(({ value, label, count }) => (
        <SideRow
          key={value}
          label={label}
          count={count}
          aria-pressed={value === shop}
          onClick={() => chooseShop(value)}
        />
      ))}
    </SideSection>
  );
  return (
    <Page name="deals" className="desk-page">
      <DealsHeader />
      <DeskColumns side={side} title={shop ?? "Všechny akce"}>
        <DealCards deals={deals} shown={shown} />
      </DeskColumns>
    </Page>
  );
}
