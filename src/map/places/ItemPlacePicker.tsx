import { useMemo, useRef } from "react";
import { createPortal, flushSync } from "react-dom";
import type { ItemPlacePickerProps } from "../../lists/placeParts";
import { CloseIcon } from "../../shell/icons";
import { useOverlayLayer } from "../../shell/sheets/useOverlayLayer";
import { useBusy } from "../../state/busy";
import { defaultMapyConfig, type MapyPlace } from "../../sync/calls/mapy";
import { placeDisplayName } from "../foundPlaces";
import { readLastMapPosition } from "../lastPosition";
import { currentSearchArea, moveQuietly } from "../leaflet/camera";
import { usePins } from "../leaflet/pins";
import { useLeafletMap } from "../leaflet/useLeafletMap";
import { useMapyConfig } from "../useMapyConfig";
import "./ItemPlacePicker.css";
import { useEnterPick } from "../search/useEnterPick";
import { usePickedPlace } from "./usePickedPlace";
import { usePickerSearch } from "./usePickerSearch";

const pickZoom = 16;
const pinLook = { className: "place-picker__pin", size: 34, standing: true, content: "📍" };

/** Gives an item or a task an address and a position. It saves no place on the user's map. */
export default function ItemPlacePicker({ place, onCancel, onPick }: ItemPlacePickerProps) {
  const layer = useOverlayLayer(onCancel);
  const useButton = useRef<HTMLButtonElement>(null);
  const config = useMapyConfig();
  const { choice, pickPoint, pickFound } = usePickedPlace(place);
  const pin = choice?.pin;

  const { containerRef, map } = useLeafletMap({
    config,
    ready: config !== null,
    start(created) {
      const center = pin ?? readLastMapPosition();
      const { defaultLat, defaultLng, defaultZoom } = config ?? defaultMapyConfig;
      created.setView(center ?? [defaultLat, defaultLng], center ? pickZoom : defaultZoom);
    },
    onTap(point) {
      search.closeResults();
      pickPoint(point);
    },
  });
  const search = usePickerSearch(config, () => map && currentSearchArea(map));
  const pins = useMemo(() => (pin ? [{ ...pinLook, ...pin }] : []), [pin]);
  usePins(map, pins);
  useBusy(search.searching || Boolean(choice?.lookingUp));

  const pickResult = (found: MapyPlace) => {
    pickFound(found);
    search.setText("");
    if (map) moveQuietly(map, () => map.flyTo([found.lat, found.lng], pickZoom, { duration: 0.8 }));
  };
  const pressResult = (found: MapyPlace) => {
    flushSync(() => pickResult(found));
    // The pressed result has gone, and the focus with it.
    useButton.current?.focus();
  };

  const firstResult = search.searching ? undefined : search.results?.[0];
  const pickOnEnter = useEnterPick(
    search.text.trim(),
    firstResult !== undefined,
    () => firstResult && pickResult(firstResult),
  );

  return createPortal(
    <div ref={layer} className="place-picker">
      <h2 className="sheet-title" hidden>
        Výběr místa
      </h2>
      <div className="place-picker__panel">
        <div className="place-picker__head">
          <button
            type="button"
            className="icon-btn"
            aria-label="Zavřít výběr místa"
            onClick={onCancel}
          >
            <CloseIcon />
          </button>
          <input
            type="text"
            inputMode="search"
            className="field"
            placeholder="Najít adresu nebo místo"
            aria-label="Najít adresu nebo místo"
            autoComplete="off"
            value={search.text}
            onChange={({ target }) => search.setText(target.value)}
            onKeyDown={pickOnEnter}
          />
        </div>
        <div className="place-picker__stage">
          {search.results && (
            <div className="place-picker__results">
              {!search.results.length && !search.searching && <p>Nic se nenašlo.</p>}
              {search.results.map((found, index) => (
                <button key={index} type="button" onClick={() => pressResult(found)}>
                  <span className="set-label">{placeDisplayName(found)}</span>{" "}
                  <span className="set-hint">{found.address}</span>
                </button>
              ))}
            </div>
          )}
          <div ref={containerRef} className="place-picker__map" />
        </div>
        <div className="place-picker__foot">
          <p role="status">
            {choice ? <strong>{choice.place.addr}</strong> : "Ťukni do mapy nebo místo najdi."}
            {choice?.lookingUp && " hledám adresu…"}
          </p>
          {search.error && (
            <p className="field-error" role="alert">
              {search.error}
            </p>
          )}
          <div className="sheet-foot">
            <button type="button" className="btn" onClick={onCancel}>
              Zrušit
            </button>
            <button
              ref={useButton}
              type="button"
              className="btn btn--primary"
              disabled={!choice}
              onClick={() => choice && onPick(choice.place)}
            >
              Použít místo
            </button>
          </div>
        </div>
      </div>
    </div>,
    document.querySelector(".app") ?? document.body,
  );
}
