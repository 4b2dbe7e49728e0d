import { useEffect, useRef, useState } from "react";
import "./PullToRefresh.css";

/** The refresh threshold, in px. */
const pullToRefreshDistance = 110;
/** A pause this long ends a wheel gesture. */
const wheelRestMs = 250;

interface PullToRefreshProps {
  /** The indicator spins until this has settled. */
  onRefresh: () => Promise<void>;
  /** Also refresh on scrolling up with the mouse wheel at the top of the page. */
  wheel?: boolean;
}

/**
 * Pull to refresh; render it as the first child of the page content. Framework7's own version also
 * reacts to the mouse and to row drags, and its listeners block scrolling.
 */
export function PullToRefresh({ onRefresh, wheel = false }: PullToRefreshProps) {
  const indicator = useRef<HTMLDivElement>(null);
  const [refreshing, setRefreshing] = useState(false);

  useEffect(() => {
    const element = indicator.current;
    const scroller = element?.closest<HTMLElement>(".page-content");
    if (!element || !scroller || refreshing) return;
    return trackPull(scroller, wheel, (progress, released) => {
      element.style.setProperty("--pull", String(released ? 0 : Math.min(progress, 1.2)));
      element.classList.toggle("is-pulled", !released);
      if (!released || progress < 1) return;
      setRefreshing(true);
      void onRefresh().finally(() => setRefreshing(false));
    });
  }, [onRefresh, wheel, refreshing]);

  return (
    <div ref={indicator} className="pull-refresh" data-refreshing={refreshing || undefined}>
      {refreshing && <span role="progressbar" aria-label="Obnovuji" />}
      <span className="pull-refresh-ring" />
    </div>
  );
}

type OnPull = (progress: number, released: boolean) => void;

/** Reports a pull that starts at the top of the scroller; 1 is the full distance. */
function trackPull(scroller: HTMLElement, wheel: boolean, onPull: OnPull): () => void {
  const listening = new AbortController();
  const options = { passive: true, signal: listening.signal };
  let start: { x: number; y: number } | null = null;
  let distance = 0;
  let wheelTimer: ReturnType<typeof setTimeout> | undefined;

  const pullTo = (next: number) => {
    if (!distance && next <= 0) return;
    distance = Math.max(0, next);
    onPull(distance / pullToRefreshDistance, false);
  };
  const end = (counts: boolean) => {
    if (start) onPull(counts ? distance / pullToRefreshDistance : 0, true);
    start = null;
    distance = 0;
    wheelTimer = undefined;
  };

  const onTouchStart = ({ touches, target }: TouchEvent) => {
    end(false);
    const isIgnored =
      target instanceof Element && target.closest("[data-no-pull], [data-drag-handle]");
    const [touch] = touches;
    if (!touch || touches.length > 1 || isIgnored || scroller.scrollTop > 0) return;
    start = { x: touch.clientX, y: touch.clientY };
  };
  const onTouchMove = ({ touches: [touch], defaultPrevented }: TouchEvent) => {
    if (!start || !touch) return;
    const down = touch.clientY - start.y;
    const isSideways = !distance && Math.abs(touch.clientX - start.x) > Math.abs(down);
    // A row that is being dragged or swiped has taken the touch.
    if (defaultPrevented || isSideways || scroller.scrollTop > 0) end(false);
    else pullTo(down);
  };
  const onWheel = ({ deltaY, ctrlKey }: WheelEvent) => {
    // A scroll that merely arrives at the top is not a pull.
    if (!wheelTimer && !ctrlKey && scroller.scrollTop <= 0 && deltaY < 0) start = { x: 0, y: 0 };
    clearTimeout(wheelTimer);
    wheelTimer = setTimeout(() => end(true), wheelRestMs);
    if (start) pullTo(distance - deltaY / 3);
  };

  scroller.addEventListener("touchstart", onTouchStart, options);
  scroller.addEventListener("touchmove", onTouchMove, options);
  scroller.addEventListener("touchend", () => end(true), options);
  scroller.addEventListener("touchcancel", () => end(false), options);
  if (wheel) scroller.addEventListener("wheel", onWheel, options);
  return () => {
    listening.abort();
    clearTimeout(wheelTimer);
    end(false);
  };
}
