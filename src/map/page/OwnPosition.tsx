import { LocateFixed } from "lucide-react";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { getLocation, isLocationOff, locationErrorText } from "../../native/location";
import { isNativeApp } from "../../native/platform";
import { isPermissionDenied, webGeolocation } from "../../native/webLocation";
import { askToConfirm } from "../../shell/askToConfirm";
import { SpinnerIcon } from "../../shell/controls/SpinnerIcon";
import { useBusy } from "../../state/busy";
import { showToast } from "../../state/toast";
import { useFixOnMap } from "../ownFix";
import { useMapPage } from "./mapPage";

const fixZoom = 14;

/** Says what went wrong, and resolves to whether the user wants another try. */
async function explainFailure(failure: unknown): Promise<boolean> {
  const native = isNativeApp();
  if (!native && isPermissionDenied(failure)) {
    showToast(
      "Prohlížeč má polohu pro Zelvio zakázanou — povol ji u adresy webu (ikona zámku nebo ⋮ → Nastavení webu → Poloha).",
      { duration: 7000 },
    );
    return false;
  }
  if (native && !isLocationOff(failure)) {
    showToast(locationErrorText(failure, { native }));
    return false;
  }
  return askToConfirm({
    title: "Poloha je vypnutá",
    text: native
      ? "Zapni polohu v telefonu — po ťuknutí otevřeme systémový dialog."
      : "Zapni v telefonu polohu (GPS) — bývá v rychlém nastavení po stažení horní lišty — a zkus to znovu.",
    confirm: native ? "Zapnout polohu" : "Zkusit znovu",
  });
}

/** The button "Moje poloha", and the device's position on the map. */
export function OwnPosition() {
  const { map, config, position, isCurrent, isPositioned, moveMapQuietly } = useMapPage();
  const [locating, setLocating] = useState(false);
  useBusy(locating);
  useFixOnMap(map, position.fix);

  // The first fix only moves a map that nobody has moved yet; one that was asked for always does.
  const wasAsked = useRef(false);
  const follow = useEffectEvent((point: [number, number]) => {
    if (wasAsked.current) {
      moveMapQuietly((view) => view.setView(point, Math.max(view.getZoom(), fixZoom)));
    } else if (!isPositioned() && !map?.getBounds().contains(point)) {
      moveMapQuietly((view) => view.setView(point, fixZoom, { animate: false }));
    }
  });
  const { fix } = position;
  useEffect(() => {
    if (map && fix) follow([fix.lat, fix.lng]);
  }, [map, fix]);

  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = isCurrent;
    return () => {
      isShown.current = false;
    };
  }, [isCurrent]);

  async function locate(): Promise<void> {
    if (!webGeolocation() && !isNativeApp()) return showToast("Tohle zařízení polohu neumí.");
    setLocating(true);
    position.cancelWatch();
    try {
      const found = await getLocation().finally(() => setLocating(false));
      wasAsked.current = true;
      position.setPosition(found);
    } catch (failure) {
      if (isShown.current && (await explainFailure(failure))) await locate();
    }
  }

  return (
    <button
      type="button"
      className="icon-btn"
      aria-label="Moje poloha"
      title="Moje poloha"
      aria-busy={locating}
      disabled={!config}
      onClick={locating ? undefined : locate}
    >
      {locating ? <SpinnerIcon /> : <LocateFixed />}
    </button>
  );
}
