import { useAtomValue } from "jotai";
import { useState } from "react";
import { createPortal } from "react-dom";
import { LoadingStatus } from "../../briefs/LoadingStatus";
import { PlaceBriefCards } from "../../briefs/PlaceBriefCards";
import { PlaceBriefPanel } from "../../briefs/PlaceBriefPanel";
import { hasBriefContent } from "../../briefs/placeBrief";
import { placeDataAccessAtom } from "../../briefs/placeDataAccess";
import { PenIcon } from "../../shell/icons";
import "../../shell/sheets/OverlaySheet.css";
import { lockPointerSoon } from "../../shell/sheets/pointerLock";
import { useOverlayLayer } from "../../shell/sheets/useOverlayLayer";
import { useSheetDrag } from "../../shell/sheets/useSheetDrag";
import type { ListItem } from "../../state/types";
import type { PlaceBrief } from "../../sync/calls/googlePlaces";
import { ItemRowPhotos } from "../rows/ItemRowPhotos";
import "./PlaceItemOverviewSheet.css";

interface PlaceItemOverviewSheetProps {
  item: Pick<ListItem, "id" | "name" | "addr" | "lat" | "lng" | "photos">;
  kind?: string | null;
  /** The item's brief from `usePlaceBriefs`, and whether that is still loading. */
  brief?: PlaceBrief | null;
  loading?: boolean;
  onClose: () => void;
  onEdit?: () => void;
  editLabel?: string;
}

/** A place's overview. Covers a third of the screen and expands to all of it. */
export function PlaceItemOverviewSheet(props: PlaceItemOverviewSheetProps) {
  const { item, kind, brief, loading, onClose, onEdit, editLabel } = props;
  const identity = [item.id, item.name, item.lat, item.lng].join("|");
  const [expandedFor, setExpandedFor] = useState<string | null>(null);
  const expanded = expandedFor === identity;
  const expand = () => setExpandedFor(identity);
  const collapse = () => setExpandedFor(null);

  const layer = useOverlayLayer(expanded ? collapse : onClose);
  const { ref: dragRoot } = useSheetDrag(onClose, {
    onExpand: expanded ? undefined : expand,
    onCollapse: () => {
      collapse();
      return expanded;
    },
  });

  const isSignedIn = useAtomValue(placeDataAccessAtom) !== "signedOut";
  const place = { name: item.name, address: item.addr, lat: item.lat, lng: item.lng };

  return createPortal(
    <div
      ref={layer}
      className="overlay-sheet place-overview"
      role="dialog"
      aria-label={`Přehled místa ${item.name}`}
      data-expanded={expanded || undefined}
    >
      <div className="overlay-sheet-backdrop" aria-hidden onClick={onClose} />
      <div ref={dragRoot} className="overlay-sheet__panel">
        <button
          type="button"
          className="sheet-grab"
          aria-label={expanded ? "Sbalit na třetinu" : "Roztáhnout na celou obrazovku"}
          onClick={expanded ? collapse : expand}
        >
          <span className="sheet-handle" />
        </button>
        <div className="place-overview-head">
          <div>
            <h2>{item.name}</h2>
            {kind && <p className="place-overview-kind">{kind}</p>}
            {item.addr && <p>{item.addr}</p>}
          </div>
          {onEdit && (
            <button
              type="button"
              className="sheet-popup-close"
              aria-label={editLabel ?? `Upravit položku ${item.name}`}
              onClick={onEdit}
            >
              <PenIcon size={18} />
            </button>
          )}
          <button
            type="button"
            className="sheet-popup-close"
            aria-label="Zavřít"
            onClick={(event) => {
              lockPointerSoon({ x: event.clientX, y: event.clientY });
              onClose();
            }}
          >
            ✕
          </button>
        </div>
        <div className="place-overview-body">
          <ItemRowPhotos item={item} showPhotos />
          {isSignedIn && hasBriefContent(brief) ? (
            <PlaceBriefCards brief={brief} place={place} />
          ) : loading ? (
            <LoadingStatus />
          ) : (
            <PlaceBriefPanel
              place={place}
              staged
              autoHours
              onBrief={(found) => found && expand()}
            />
          )}
        </div>
      </div>
    </div>,
    document.querySelector(".app") ?? document.body,
  );
}
