/*
 * Follows the device's position and starts a discovery when the user has stayed around one spot
 * long enough. Fixes only update the current stay, while a timer decides when it has lasted long
 * enough and notices when fixes stop coming. Busy and alert states go to shared atoms for the
 * interface. The returned function must be called to end the watch, the timer and the resume
 * listener.
 */
import { onAppResume } from "../native/appResume";
import { isPermissionDenied, webGeolocation } from "../native/webLocation";
import { appStore } from "../state/appState";
import {
  explorerAlertAtom,
  explorerAlertToastText,
  explorerAtom,
  explorerFrequency,
  explorerFrequencyAtom,
  explorerMaxAccuracyMeters,
  explorerMoveResetMeters,
  type LocationAlert,
  locationDenied,
  locationUnavailable,
} from "../state/explorer";
import { showToast } from "../state/toast";
import { distanceMeters, type Point } from "../utils/geo";
import { discoverAround } from "./discovery";

const explorerTickMs = 30_000;
const explorerNoFixMs = 120_000;
const watchOptions = { enableHighAccuracy: true, maximumAge: explorerTickMs, timeout: 60_000 };

interface DwellPoint extends Point {
  since: number;
  /** The places around it have been requested. */
  resolved: boolean;
}

const setBusy = (busy: boolean) =>
  appStore.set(explorerAtom, (explorer) => explorer && { ...explorer, busy });

function setAlert(alert: LocationAlert | null): void {
  const current = appStore.get(explorerAlertAtom);
  // Refused access is why no fix comes, so only a fix ends that alert.
  if (alert === current || (alert && current === locationDenied)) return;
  appStore.set(explorerAlertAtom, alert);
  const text = explorerAlertToastText(alert);
  if (text) showToast(text);
}

/** Watches the position and explores each spot where the user stays. Returns its stop function. */
export function startExplorerRun(listId: string): (() => void) | undefined {
  const geolocation = webGeolocation();
  if (!geolocation) {
    showToast("Tohle zařízení neumí zjistit polohu");
    // Without geolocation the explorer is switched off, and there is nothing for the caller to
    // stop.
    appStore.set(explorerAtom, null);
    return;
  }
  const run = new AbortController();
  let dwell: DwellPoint | undefined;
  let lastFixAt = 0;

  function onFix({ coords }: GeolocationPosition): void {
    if (coords.accuracy > explorerMaxAccuracyMeters) return;
    lastFixAt = Date.now();
    setAlert(null);
    const point = { lat: coords.latitude, lng: coords.longitude };
    // Distance is measured from the first fix of the stay, not the previous one, so slow walking
    // also ends it in time.
    if (!dwell || distanceMeters(dwell, point) > explorerMoveResetMeters) {
      dwell = { ...point, since: lastFixAt, resolved: false };
    }
  }
  const onError = (error: unknown) =>
    setAlert(isPermissionDenied(error) ? locationDenied : locationUnavailable);
  const watch = () => {
    // Counts as a fix, which gives a new watch two minutes before it is reported as unavailable.
    lastFixAt = Date.now();
    return geolocation.watchPosition(onFix, onError, watchOptions);
  };

  async function tick(): Promise<void> {
    if (Date.now() - lastFixAt > explorerNoFixMs) setAlert(locationUnavailable);
    // Read on each tick, so a changed frequency applies to the stay already under way.
    const { dwellMs } = explorerFrequency(appStore.get(explorerFrequencyAtom));
    if (!dwell || dwell.resolved || Date.now() - dwell.since < dwellMs) return;
    // Set before the wait, or a tick during a slow search would start a second one. A failed
    // search is not repeated for the same stay.
    dwell.resolved = true;
    setBusy(true);
    // A walk is not interrupted for a failed search.
    await discoverAround(dwell, listId, run.signal).catch(() => {});
    // After a stop the flag was already cleared, and a newer run may be using it.
    if (!run.signal.aborted) setBusy(false);
  }

  let watchId = watch();
  const timer = setInterval(tick, explorerTickMs);
  // The system may have dropped the watch while the app was in the background.
  const stopResume = onAppResume(() => {
    // The old watch is cleared first, otherwise both could go on reporting.
    geolocation.clearWatch(watchId);
    watchId = watch();
  });

  return () => {
    run.abort();
    clearInterval(timer);
    stopResume();
    geolocation.clearWatch(watchId);
    setBusy(false);
    setAlert(null);
  };
}
