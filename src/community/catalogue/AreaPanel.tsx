import { useSetAtom } from "jotai";
import { Radar } from "lucide-react";
import { useState } from "react";
import { vicinityAtom } from "../../map/mapAtoms";
import { formatPlaceCount, formatVicinityKm } from "../../map/vicinity";
import "./AreaPanel.css";

/** Tells that the circle on the map limits the catalogue, and removes it. */
export function AreaPanel({ radiusKm, placeCount }: { radiusKm: number; placeCount: number }) {
  const [expanded, setExpanded] = useState(false);
  return (
    <section
      className={expanded ? "community-area pane" : "community-area"}
      aria-label={expanded ? "Filtr okolí" : undefined}
    >
      <button
        type="button"
        className="icon-btn"
        aria-label={expanded ? "Sbalit filtr okolí" : "Filtr okolí"}
        aria-expanded={expanded}
        onClick={() => setExpanded(!expanded)}
      >
        <Radar />
      </button>
      {expanded && (
        <>
          <p className="num">
            <b>{formatVicinityKm(radiusKm)}</b> <span>{formatPlaceCount(placeCount)}</span>
          </p>
          <ClearAreaButton className="btn btn--text" label="Zrušit filtr" />
        </>
      )}
    </section>
  );
}

export function ClearAreaButton({ label, className = "btn community-area-clear" }: ClearProps) {
  const setVicinity = useSetAtom(vicinityAtom);
  return (
    <button type="button" className={className} onClick={() => setVicinity(null)}>
      {label}
    </button>
  );
}

interface ClearProps {
  label: string;
  className?: string;
}
