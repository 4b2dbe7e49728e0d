import { Clock, Plus } from "lucide-react";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { type BriefPanelPhase, PlaceBriefPanel } from "../../briefs/PlaceBriefPanel";
import { mapSymbolEmoji, mapSymbolLabel } from "../../catalogue/mapSymbols";
import { useMapSymbols } from "../../catalogue/useMapSymbols";
import { TrashIcon } from "../../shell/icons";
import { navigation } from "../../shell/navigation/useNavigation";
import type { MapPlace } from "../../state/types";
import type { MapSelection } from "../selection";
import { useKeyedState } from "../useKeyedState";
import { MapPlaceCard } from "./MapPlaceCard";
import { useMapPage } from "./mapPage";
import { SymbolChoice } from "./SymbolChoice";
import type { CartMap } from "./useCartMap";
import { type SelectedPlace, useSelectedPlace } from "./useSelectedPlace";

interface SelectedPlaceCardProps {
  selection: MapSelection;
  cart: CartMap;
  vicinityButton: ReactNode;
  onCreated: (place: MapPlace) => void;
}

const stars = (rating?: number | null) =>
  rating && rating >= 1 && rating <= 5 ? ` · ${"★".repeat(rating).padEnd(5, "☆")}` : "";

export function SelectedPlaceCard(props: SelectedPlaceCardProps) {
  const { selection, cart, vicinityButton, onCreated } = props;
  const { saved, resolving, isCurrent, selectionKey, selectPlace, clearSelection } = useMapPage();
  const place = useSelectedPlace(selection, cart, onCreated);
  const [expanded, setExpanded] = useKeyedState(selectionKey, false);
  const [hoursRequested, setHoursRequested] = useKeyedState(selectionKey, false);
  const [phase, setPhase] = useState<BriefPanelPhase>("idle");
  useUncoveredTap(selection);

  const { name, label, address } = selection;
  const { button } = place;
  const deletes = button.label === "Odstranit";
  const showsBrief = phase === "full" || phase === "hours";

  function edit(edited: MapPlace): void {
    selectPlace(edited);
    navigation.navigate("mapPlaceEdit", edited.id);
  }

  return (
    <MapPlaceCard
      className={showsBrief ? "is-brief" : undefined}
      title={resolving ? "Hledám místo…" : name}
      subtitle={resolving || label === name ? null : label}
      address={address}
      ariaLabel={`Místo ${name}`}
      expanded={expanded}
      onExpandedChange={setExpanded}
      onClose={clearSelection}
      onEdit={saved ? () => edit(saved) : undefined}
      editLabel={`Upravit místo ${saved?.name ?? ""}`}
      topLeft={!showsBrief && vicinityButton}
      footer={
        <>
          <button
            type="button"
            className={deletes ? "btn" : "btn btn--primary"}
            disabled={button.disabled}
            onClick={place.press}
          >
            {deletes && <TrashIcon />}
            {button.label === "Přidat" && <Plus />}
            {button.label}
          </button>
          {!showsBrief && (
            <button
              type="button"
              className="icon-btn icon-btn--soft map-card-hours"
              aria-label="Otevírací doba"
              title="Otevírací doba"
              disabled={phase === "probing" || hoursRequested}
              onClick={() => {
                setHoursRequested(true);
                setExpanded(true);
              }}
            >
              <Clock />
            </button>
          )}
        </>
      }
    >
      {phase !== "full" && <SymbolChoice place={place} name={name} />}
      <PlaceBriefPanel
        key={selectionKey}
        place={selection}
        paused={resolving || !isCurrent}
        staged
        runHours={hoursRequested}
        onPhase={setPhase}
        onBrief={(brief) => brief && setExpanded(true)}
      />
      {phase !== "full" && <SymbolLines place={place} />}
    </MapPlaceCard>
  );
}

/** In px: the card grows by a line or two when the lookup answers. */
const cardGrowth = 48;

/** Pans to a tapped point that the card covers. Every other way of selecting moves the map itself. */
function useUncoveredTap(point: MapSelection): void {
  const { map, root, resolving, selectionKey, moveMapQuietly } = useMapPage();
  const uncover = useEffectEvent(() => {
    const card = root?.querySelector<HTMLElement>(".map-card");
    if (!map || !card) return;
    const { x, y } = map.latLngToContainerPoint(point);
    const isCovered = y > card.offsetTop - cardGrowth && x < card.offsetLeft + card.offsetWidth;
    if (isCovered) moveMapQuietly((view) => view.panTo(point));
  });
  const tapKey = resolving ? selectionKey : null;
  useEffect(() => {
    if (tapKey !== null) uncover();
  }, [tapKey]);
}

function SymbolLines({ place }: { place: SelectedPlace }) {
  const { saved, resolving } = useMapPage();
  const { symbols } = useMapSymbols();
  const { changedSymbol, activeSuggestion, button } = place;
  const line = (code: string | null | undefined, what: string, tail = "") => (
    <p className="map-card-line">
      {`${mapSymbolEmoji(code, symbols)} ${what}: ${mapSymbolLabel(code, symbols)}${tail}`}
    </p>
  );
  return (
    <>
      {changedSymbol
        ? line(changedSymbol, "Vybráno", ` — potvrdí tlačítko „${button.label}"`)
        : activeSuggestion &&
          !saved &&
          !resolving &&
          line(activeSuggestion, "Navrženo podle místa")}
      {saved && line(saved.symbol, "Označeno", stars(saved.rating))}
    </>
  );
}
