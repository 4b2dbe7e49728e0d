import Lenis from "lenis";

/** Elements that keep native scrolling. */
const smoothWheelExclusions =
  "[data-lenis-prevent], .leaflet-container, textarea, select, [contenteditable='true']";

/** Smooth wheel scrolling for the panes of the pages. Returns the cleanup function. */
export function installSmoothWheel(): () => void {
  const engines = new Map<Element, Lenis>();

  const onWheel = ({ target, ctrlKey }: WheelEvent) => {
    dropEnginesOf((pane) => !pane.isConnected);
    if (ctrlKey || !(target instanceof Element) || target.closest(smoothWheelExclusions)) return;
    const frame = target.closest(".app-frame");
    if (!frame) return;
    for (let pane: Element | null = target; pane && pane !== frame; pane = pane.parentElement) {
      if (pane instanceof HTMLElement && !engines.has(pane) && isScrollablePane(pane)) {
        engines.set(pane, startEngine(pane));
      }
    }
  };

  const dropEnginesOf = (isGone: (pane: Element) => boolean) => {
    for (const [pane, engine] of engines) {
      if (!isGone(pane)) continue;
      engine.destroy();
      engines.delete(pane);
    }
  };

  document.addEventListener("wheel", onWheel, { capture: true, passive: true });
  return () => {
    document.removeEventListener("wheel", onWheel, { capture: true });
    dropEnginesOf(() => true);
  };
}

function startEngine(pane: HTMLElement): Lenis {
  return new Lenis({
    wrapper: pane,
    content: pane,
    duration: 1.15,
    smoothWheel: true,
    naiveDimensions: true,
    autoResize: false,
    autoRaf: true,
    prevent: (element) => element.matches(smoothWheelExclusions),
    // Leave horizontal scrolling to the browser, and also events that can't be cancelled: the first
    // one over a pane arrives before its engine exists.
    virtualScroll: ({ event, deltaX, deltaY }) =>
      event.type !== "wheel" || (event.cancelable && Math.abs(deltaX) <= Math.abs(deltaY)),
  });
}

function isScrollablePane(element: Element): boolean {
  if (element.scrollHeight - element.clientHeight <= 1) return false;
  return /^(auto|scroll)$/.test(getComputedStyle(element).overflowY);
}
