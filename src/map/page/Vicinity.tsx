import { useSetAtom } from "jotai";
import { CircleDotDashed, X } from "lucide-react";
import { useEffect, useMemo } from "react";
import { hasPlaceCoords } from "../../utils/geo";
import { type VicinityFilter, vicinityAtom } from "../mapAtoms";
import {
  applyVicinity,
  formatPlaceCount,
  formatVicinityKm,
  isVicinityCentre,
  placesWithinRadius,
  toggleVicinityAt,
  vicinityMaxKm,
  vicinityMeters,
  vicinityMinKm,
  vicinityStepKm,
  withVicinityKm,
} from "../vicinity";
import { useMapPage, usePageClass } from "./mapPage";
import type { VisiblePlaces } from "./useVisiblePlaces";
import { createVicinityCamera } from "./vicinityCamera";

type ChangeVicinity = (next: VicinityFilter | null, options: { cardOpen: boolean }) => void;

/** Renders the circle. Returns the function that stores a new vicinity and moves the camera to it. */
export function useVicinityCircle(): ChangeVicinity {
  const { map, vicinity } = useMapPage();
  const store = useSetAtom(vicinityAtom);
  const camera = useMemo(() => map && createVicinityCamera(map), [map]);
  useEffect(() => camera?.show(vicinity), [camera, vicinity]);
  usePageClass("has-vicinity", vicinity !== null);
  return (next, options) => {
    if (next) camera?.animateTo(next, options);
    store(next);
  };
}

export function VicinityButton({ onChange }: { onChange: ChangeVicinity }) {
  const { selection, vicinity } = useMapPage();
  if (!hasPlaceCoords(selection)) return null;
  return (
    <button
      type="button"
      className="icon-btn map-plate map-card-float"
      aria-label="Filtrovat v okolí"
      title="Filtrovat v okolí"
      aria-pressed={isVicinityCentre(vicinity, selection)}
      onClick={() => onChange(toggleVicinityAt(selection, vicinity), { cardOpen: true })}
    >
      <CircleDotDashed />
    </button>
  );
}

export function VicinityBar({
  places,
  onChange,
}: {
  places: VisiblePlaces;
  onChange: ChangeVicinity;
}) {
  const { vicinity, selection, clearSelection } = useMapPage();
  if (!vicinity) return null;
  const radius = formatVicinityKm(vicinity.km);
  const all = [...places.own, ...places.family];
  const inside = placesWithinRadius(all, vicinity, vicinityMeters(vicinity.km));

  function apply(): void {
    clearSelection();
    onChange(applyVicinity(vicinity), { cardOpen: false });
  }

  return (
    <div className="map-vicinity map-plate" role="group" aria-label="Filtr okolí">
      <strong>{radius}</strong>
      <button
        type="button"
        className={vicinity.applied ? "pill is-active" : "pill"}
        aria-label="Zobrazit na mapě jen místa v kruhu"
        onClick={apply}
      >
        {formatPlaceCount(inside.length)}
      </button>
      <button
        type="button"
        className="icon-btn"
        aria-label="Zrušit filtr okolí"
        onClick={() => onChange(null, { cardOpen: false })}
      >
        <X size={20} />
      </button>
      <input
        type="range"
        min={vicinityMinKm}
        max={vicinityMaxKm}
        step={vicinityStepKm}
        value={vicinity.km}
        aria-label="Poloměr kruhu"
        aria-valuetext={radius}
        onChange={({ target }) =>
          onChange(withVicinityKm(vicinity, target.value), { cardOpen: selection !== null })
        }
      />
      {!vicinity.applied && (
        <button type="button" className="btn btn--text" onClick={apply}>
          Zobrazit na mapě
        </button>
      )}
    </div>
  );
}
