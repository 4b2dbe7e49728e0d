import { isRouterGoingBack } from "../framework7";
import { mainRouter } from "../navigation/mainView";
import { closeTopModal } from "./framework7Modals";
import { closeTopOverlay, isOverlayOpen, onLayersChange, topSheet } from "./overlayStack";

/*
 * In a browser, Back is a step in its history. While an overlay lies on top, one extra entry of the
 * same address stands there to be stepped back from, so the page stays and the overlay closes.
 */

const overlayHistoryKey = "__zelvioOverlay";

let installed = false;
/** True while our own step back is on its way; the router must not see its event. */
let stepping = false;
let settleTimer: number | undefined;
let waiting: (() => void)[] = [];

const holdsEntry = () => Boolean(history.state?.[overlayHistoryKey]);

function stateWithoutKey(): object | null {
  if (!holdsEntry()) return history.state;
  const { [overlayHistoryKey]: _, ...state } = history.state;
  return state;
}

/** Before anything is drawn: the router's own listener has to come after this one. */
export function installOverlayHistory(): void {
  if (installed) return;
  installed = true;
  window.addEventListener("popstate", onPopState, true);
  onLayersChange(() => (isOverlayOpen() ? claimEntry() : settleSoon()));
  if (!holdsEntry()) return;
  // The page was reloaded under an open overlay.
  history.replaceState(stateWithoutKey(), "");
  stepBack();
}

/**
 * Runs a navigation once nothing else is moving in the browser's history. An overlay that closes in
 * the same moment first takes its entry away, and the router first ends a step back of its own.
 */
export function afterHistorySettled(run: () => void): void {
  if (isRouterGoingBack()) {
    window.addEventListener("popstate", () => afterHistorySettled(run), { once: true });
  } else if (installed && (isOverlayOpen() || stepping || settleTimer !== undefined)) {
    waiting.push(run);
    settleSoon();
  } else run();
}

/** Waits for one task: what closes now may be replaced by what opens next. */
function settleSoon(): void {
  settleTimer ??= window.setTimeout(settle, 0);
}

function settle(): void {
  settleTimer = undefined;
  if (stepping) return;
  if (isOverlayOpen()) claimEntry();
  else if (holdsEntry() && !isRouterGoingBack()) {
    stepBack();
    return;
  }
  const runs = waiting;
  waiting = [];
  for (const run of runs) run();
}

function claimEntry(): void {
  if (holdsEntry() || stepping || isRouterGoingBack()) return;
  history.pushState({ ...history.state, [overlayHistoryKey]: true }, "");
}

function stepBack(): void {
  stepping = true;
  history.back();
}

function onPopState(event: PopStateEvent): void {
  if (stepping) {
    stepping = false;
    event.stopImmediatePropagation();
    settle();
    return;
  }
  settleSoon();
  if (!isRouterGoingBack() && handleBack()) {
    event.stopImmediatePropagation();
    returnToRoute();
  } else if (holdsEntry()) {
    // What lay over an overlay is gone. The router copies what it sees into its next entries.
    Object.defineProperty(event, "state", { value: stateWithoutKey() });
  }
}

/** What lies on top answers the user's step. False leaves it to the router. */
function handleBack(): boolean {
  if (closeTopModal()) return true;
  if (!holdsEntry() && closeTopOverlay()) return true;
  return topSheet()?.refusesClose() ?? false;
}

/** The browser may already have left the address of the route that stays. */
function returnToRoute(): void {
  const router = mainRouter();
  const url = router?.currentRoute.url;
  if (!router || !url || history.state?.[router.view.id]?.url === url) return;
  history.pushState(null, "");
  router.updateCurrentUrl(url);
}
