import { useState } from "react";
import { listOperations } from "../lists/listOperations";
import { EmptyState } from "../shell/controls/EmptyState";
import { PlusIcon } from "../shell/icons";
import { SubHeader } from "../shell/navigation/SubHeader";
import { navigation } from "../shell/navigation/useNavigation";
import { otherCategory } from "../state/listModel/categoryLevels";
import { showToast } from "../state/toast";
import type { Deal } from "../state/types";
import { useAppState } from "../state/useAppState";
import "./deals.css";

/** The flyer deals, filtered by shop. A `shop` of null stands for all of them. */
export function useDeals() {
  const deals = useAppState((state) => state.deals);
  const [shop, chooseShop] = useState<string | null>(null);
  const dealsOf = (shop: string | null) =>
    deals.filter((deal) => shop === null || deal.shop === shop);
  const filters = [null, ...new Set(deals.map((deal) => deal.shop))].map((value) => ({
    value,
    label: value ?? "Vše",
    count: dealsOf(value).length,
  }));
  return { deals, shown: dealsOf(shop), filters, shop, chooseShop };
}

export function DealsHeader() {
  return <SubHeader title="Slevy & Akce" subtitle="Letáky tvých obchodů" onBack={navigation.up} />;
}

export function DealCards({ deals, shown }: { deals: Deal[]; shown: Deal[] }) {
  if (!deals.length) {
    const hint = "Letáky obchodů tu přibydou, až bude zdroj napojený";
    return <EmptyState emoji="🏷️" title="Zatím žádné slevy" hint={hint} />;
  }
  if (!shown.length) return <EmptyState emoji="🏷️" title="Žádné akce" />;
  return (
    <div className="deal-cards">
      {shown.map((deal) => (
        <DealCard key={deal.id} deal={deal} />
      ))}
    </div>
  );
}

function DealCard({ deal: { name, shop, emoji, until, priceBefore, priceNow } }: { deal: Deal }) {
  const discount = Math.round(((priceBefore - priceNow) / Math.max(1, priceBefore)) * 100);
  const addToList = () => {
    const { ok } = listOperations.addItemToActive({ name, category: otherCategory });
    if (ok) showToast(`„${name}" přidáno do aktivního seznamu ✓`);
  };
  return (
    <article className="pane deal-card" aria-label={name}>
      <div className="deal-banner">
        <span className="deal-until">{until}</span>
        <span className="deal-emoji" aria-hidden>
          {emoji}
        </span>
        <b>−{discount} %</b>
      </div>
      <h2>{name}</h2>
      <p>
        <span>{shop}</span> <s>{priceBefore} Kč</s> <b>{priceNow} Kč</b>
      </p>
      <div className="sheet-foot">
        <button type="button" className="btn">
          📌 Uložit
        </button>
        <button type="button" className="btn btn--primary" data-once onClick={addToList}>
          {/* Not the character "＋", which is missing without a CJK font. */}
          <PlusIcon />
          Do seznamu
        </button>
      </div>
    </article>
  );
}
