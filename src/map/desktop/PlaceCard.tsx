import { Navigation, Pencil, Plus, Sparkles, Trash2, X } from "lucide-react";
import { motion } from "motion/react";
import { useRef, useState } from "react";
import { hasHours, openStatus } from "../../briefs/hours";
import { directionsHref } from "../../briefs/links";
import { hasBriefContent } from "../../briefs/placeBrief";
import { isNativeApp } from "../../native/platform";
import { motionEase } from "../../shell/ds/animation";
import { IconButton, ToolbarButton } from "../../shell/ds/buttons";
import { Chip } from "../../shell/ds/chips";
import { PillTabs } from "../../shell/ds/PillTabs";
import { useNow } from "../../shell/useNow";
import type { MapPlace, MapSymbol } from "../../state/types";
import type { PlaceBrief } from "../../sync/calls/googlePlaces";
import { PlaceSymbolMenu } from "../places/PlaceSymbolMenu";
import type { MapSelection } from "../selection";
import { useCardFocus } from "../useCardFocus";
import "./PlaceCard.css";
import { briefTabs, OverviewTab } from "./PlaceCardTabs";
import type { SymbolLook } from "./placeList";
import { SymbolTile } from "./SymbolTile";
import { useCardBrief } from "./useCardBrief";

interface PlaceCardProps {
  place: MapSelection;
  /** The saved place at this point, if any. */
  saved: MapPlace | null;
  /** For a place that somebody else shares. */
  readOnly: boolean;
  meta: SymbolLook;
  symbolCode: string;
  symbols: readonly MapSymbol[];
  distance: string | null;
  /** The clicked point is being looked up. */
  resolving: boolean;
  onClose(): void;
  onSave(): void;
  onPickSymbol(code: string): void;
  onEdit(): void;
  onRemove(): void;
}

const away = { opacity: 0, x: 24, scale: 0.98 };

/** Floats over the map and shows the selected point with its brief. */
export function PlaceCard(props: PlaceCardProps) {
  const { place, saved, readOnly, meta, resolving } = props;
  const source = useCardBrief(place);
  const { brief } = source;
  const now = useNow(60_000);
  const [chosenTab, setChosenTab] = useState("overview");
  const tabs = briefTabs.filter(({ isFilled }) => brief && isFilled(brief));
  const tab = tabs.find(({ id }) => id === chosenTab);
  const facts = [props.distance, saved?.sharedBy && `sdílí ${saved.sharedBy}`].filter(Boolean);
  const element = useRef<HTMLElement>(null);
  useCardFocus(element);

  function navigate(): void {
    const href = directionsHref(place.lat, place.lng, place.name, isNativeApp());
    if (href) window.open(href, "_blank", "noopener");
  }

  function analyzeAgain(): void {
    // That is where a failure shows.
    setChosenTab("overview");
    source.analyze(true);
  }

  return (
    <motion.section
      ref={element}
      className="desk-card"
      role="dialog"
      tabIndex={-1}
      aria-label="Vybrané místo"
      data-testid="place-card"
      data-lenis-prevent
      initial={away}
      animate={{ opacity: 1, x: 0, scale: 1, pointerEvents: "auto" }}
      exit={{ ...away, pointerEvents: "none", transition: { duration: 0.2 } }}
      transition={{ duration: 0.32, ease: motionEase }}
    >
      <div className="desk-card__head">
        <div className="desk-card__top">
          <SymbolTile emoji={meta.emoji} color={saved ? meta.color : undefined} size={48} />
          <IconButton
            icon={<X />}
            label="Zavřít"
            testId="place-card-close"
            onClick={props.onClose}
          />
        </div>
        <h2 className="ds-title" aria-live="polite" data-testid="place-card-name">
          {resolving ? "Zjišťuji, co tu je…" : place.name || meta.label}
        </h2>
        <div className="desk-card__status">
          {brief && hasHours(brief) && <OpenChip brief={brief} now={now} />}
          {readOnly ? (
            <span>{meta.label}</span>
          ) : (
            <PlaceSymbolMenu
              symbols={props.symbols}
              value={props.symbolCode}
              meta={meta}
              onPick={props.onPickSymbol}
            />
          )}
          {facts.length > 0 && <span>· {facts.join(" · ")}</span>}
        </div>
      </div>

      {tabs.length > 0 && (
        <PillTabs
          prefix="place"
          tabs={[{ id: "overview", label: "Přehled" }, ...tabs]}
          value={tab?.id ?? "overview"}
          onChange={setChosenTab}
        />
      )}
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: a scroll container has to be focusable */}
      <div key={tab?.id} className="ds-page__body desk-card__body" tabIndex={0}>
        {tab && brief ? (
          <tab.Body brief={brief} now={now} />
        ) : (
          <OverviewTab address={place.address} source={source} now={now} />
        )}
      </div>

      {/* Icons go in as children: these labels have room also in a narrow window. */}
      <div className="desk-card__foot">
        {!saved && (
          <ToolbarButton primary icon={<Plus />} testId="place-save-btn" onClick={props.onSave}>
            Uložit místo
          </ToolbarButton>
        )}
        <ToolbarButton primary={saved !== null} testId="place-navigate-btn" onClick={navigate}>
          <Navigation />
          Navigovat
        </ToolbarButton>
        {hasBriefContent(brief) && (
          <ToolbarButton
            testId="place-reanalyze-btn"
            aria-busy={source.running}
            disabled={source.access !== "granted"}
            onClick={analyzeAgain}
          >
            <Sparkles />
            {source.running ? "Analyzuji…" : "Nový rozbor"}
          </ToolbarButton>
        )}
        {saved && !readOnly && (
          <span className="desk-card__edit">
            <IconButton
              icon={<Pencil />}
              label="Upravit místo"
              testId="place-edit-btn"
              onClick={props.onEdit}
            />
            <IconButton
              icon={<Trash2 />}
              label="Odstranit z mapy"
              testId="place-remove-btn"
              onClick={props.onRemove}
            />
          </span>
        )}
      </div>
    </motion.section>
  );
}

function OpenChip({ brief, now }: { brief: PlaceBrief; now: number }) {
  const { open, urgent } = openStatus(brief, now);
  if (open === null) return null;
  if (!open) return <Chip className="ds-chip--danger">Zavřeno</Chip>;
  if (urgent) return <Chip className="ds-chip--warning">Brzy zavírá</Chip>;
  return <Chip className="ds-chip--success">Otevřeno</Chip>;
}
