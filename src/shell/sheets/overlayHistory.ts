import F7History from "framework7/shared/history.js";
import { isRouterGoingBack } from "../framework7";
import { mainRouter } from "../navigation/mainView";
import { closeTopModal } from "./framework7Modals";
import { closeTopOverlay, isOverlayOpen, onLayersChange, topSheet } from "./overlayStack";

/*
 * Makes the browser's Back close overlays. While an overlay is on top, the history has one extra
 * entry with the same URL; Back pops it, so the overlay closes and the page stays.
 */

const overlayHistoryKey = "__zelvioOverlay";

let installed = false;
/** True while our own `history.back()` is pending; the router must not see its event. */
let stepping = false;
let settleTimer: number | undefined;
let waiting: (() => void)[] = [];

const holdsEntry = () => Boolean(history.state?.[overlayHistoryKey]);

function stateWithoutKey(): object | null {
  if (!holdsEntry()) return history.state;
  const { [overlayHistoryKey]: _, ...state } = history.state;
  return state;
}

/** Call before the first render, so that this listener runs before the router's. */
export function installOverlayHistory(): void {
  if (installed) return;
  installed = true;
  window.addEventListener("popstate", onPopState, true);
  onLayersChange(() => (isOverlayOpen() ? claimEntry() : settleSoon()));
  if (!holdsEntry()) return;
  // The page was reloaded with an overlay open.
  history.replaceState(stateWithoutKey(), "");
  stepBack();
}

/**
 * Runs a navigation once no history change is pending: neither the removal of a closing overlay's
 * entry nor the router's own back step.
 */
export function afterHistorySettled(run: () => void): void {
  if (isRouterGoingBack()) {
    window.addEventListener("popstate", () => afterHistorySettled(run), { once: true });
  } else if (installed && (isOverlayOpen() || stepping || settleTimer !== undefined)) {
    waiting.push(run);
    settleSoon();
  } else run();
}

/** Deferred by one task, because a closing overlay may be replaced by another. */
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
    // A sheet over an overlay has closed. Hide our key, or the router copies it into new entries.
    Object.defineProperty(event, "state", { value: stateWithoutKey() });
  }
}

/** Lets the top layer handle Back. Returns false to leave it to the router. */
function handleBack(): boolean {
  if (closeTopModal()) return true;
  if (!holdsEntry() && closeTopOverlay()) return true;
  return topSheet()?.refusesClose() ?? false;
}

/** Restores the URL of the current route, which the browser may already have left. */
function returnToRoute(): void {
  const router = mainRouter();
  const url = router?.currentRoute.url;
  if (!router || !url || history.state?.[router.view.id]?.url === url) return;
  F7History.push(router.view.id, { url }, location.href);
  router.updateCurrentUrl(url);
}
