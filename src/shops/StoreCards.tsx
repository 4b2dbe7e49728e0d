import { weeklyHoursRows } from "../briefs/hours";
import { mapSymbolEmoji, mapSymbolLabel } from "../catalogue/mapSymbols";
import { useMapSymbols } from "../catalogue/useMapSymbols";
import { askToConfirm } from "../shell/askToConfirm";
import { EmptyState } from "../shell/controls/EmptyState";
import { TrashIcon } from "../shell/icons";
import { SubHeader } from "../shell/navigation/SubHeader";
import { navigation } from "../shell/navigation/useNavigation";
import { photoRefIds } from "../state/photoRefs";
import { showToast } from "../state/toast";
import type { Store } from "../state/types";
import { counted } from "../utils/counted";
import "./StoreCards.css";
import { addStoreByHand, openStore } from "./storeNavigation";
import { StoreContacts, StoreHours, StoreLogo, StoreOpenBadge } from "./storeParts";
import { favoriteLabel, noStores, removalConfirmText, removedToast } from "./storeTexts";
import { useStores } from "./useStores";

export function StoresHeader() {
  return (
    <SubHeader
      title="Obchody"
      subtitle="Tvé oblíbené prodejny"
      onBack={navigation.up}
      action={addStoreByHand}
      actionLabel="Přidat obchod"
    />
  );
}

export function StoreCards() {
  const { stores, toggleFav, removeStore } = useStores();
  const askToRemove = async ({ id, name }: Store) => {
    const dialog = { title: "Odstranit obchod", text: removalConfirmText(name), deletes: true };
    if (!(await askToConfirm(dialog))) return;
    removeStore(id);
    showToast(removedToast(name));
  };
  if (!stores.length) return <EmptyState emoji="🏪" {...noStores} />;
  return (
    <div className="store-cards">
      {stores.map((store) => (
        <StoreCard
          key={store.id}
          store={store}
          onToggleFav={() => toggleFav(store.id)}
          onRemove={() => askToRemove(store)}
        />
      ))}
    </div>
  );
}

interface StoreCardProps {
  store: Store;
  onToggleFav: () => void;
  onRemove: () => void;
}

function StoreCard({ store, onToggleFav, onRemove }: StoreCardProps) {
  const { symbols } = useMapSymbols();
  const { name, category, addr, fav } = store;
  const photoCount = photoRefIds(store.photos).length;
  const hint = [
    category && `${mapSymbolEmoji(category, symbols)} ${mapSymbolLabel(category, symbols)}`,
    addr?.trim(),
    photoCount && counted(photoCount, "fotka", "fotky", "fotek"),
  ].filter(Boolean);
  // One time range for each day fits into two columns.
  const hasShortHours = weeklyHoursRows(store).every(({ text }) => text.length <= 13);
  return (
    <article
      className={`pane link-card store-card ${hasShortHours ? "has-short-hours" : ""}`}
      aria-label={name}
    >
      <div className="store-card-head">
        <StoreLogo store={store} />
        <div className="store-card-title">
          <button type="button" className="card-link" onClick={() => openStore(store.id)}>
            {name}
          </button>
          <StoreOpenBadge store={store} />
          {hint.length > 0 && <p>{hint.join(" · ")}</p>}
        </div>
        <button
          type="button"
          className="icon-btn"
          aria-label={favoriteLabel(fav)}
          onClick={onToggleFav}
        >
          {fav ? "⭐" : <span className="store-card-star">☆</span>}
        </button>
        <button
          type="button"
          className="icon-btn"
          aria-label={`Odstranit ${name}`}
          onClick={onRemove}
        >
          <TrashIcon />
        </button>
      </div>
      <StoreHours store={store} unknownNote="Otevírací dobu zatím neznáme" />
      <StoreContacts store={store} unknownNote="Telefon ani web zatím neznáme" />
    </article>
  );
}
