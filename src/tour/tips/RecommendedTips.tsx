/*
 * Shows one tip at a time on a card that advances by itself, by a swipe or by its back button, and
 * opens the full text in a sheet. Every change of tip goes through `leaving`: setting a direction
 * starts the exit, and an effect swaps the tip once that is over. Dragging, keyboard focus, an
 * open sheet, a hidden tab or another page hold the automatic advance.
 */
import { useEffect, useRef, useState, useSyncExternalStore } from "react";
import { useHaptics } from "../../shell/haptics/useHaptics";
import { ChevronLeftLineIcon, ChevronRightIcon } from "../../shell/icons";
import { useIsCurrentPage } from "../../shell/navigation/useIsCurrentPage";
import { OverlaySheet } from "../../shell/sheets/OverlaySheet";
import { useSwipe } from "../useSwipe";
import { shuffleTips, stepTipCarousel, type TipPosition } from "./tipOrder";
import type { RecommendedTip } from "./tipTable";
import "./RecommendedTips.css";

const tipAutoAdvanceMs = 15_000;
const tipLeaveMs = 300;
/**
 * On a card 300 px wide a swipe of 60 px is enough to change the tip.
 */
const tipSwipeFraction = 0.2;
/** The click that may end a swipe comes within this time, or not at all. */
const swipeClickMs = 100;

type Direction = "left" | "right" | "up";
/**
 * The new tip comes from the side opposite to where the old one went.
 */
const tipEnterFrom = { left: "right", right: "left", up: "below" } as const;

interface Drag {
  dx: number;
  held?: boolean;
  springsBack?: boolean;
}
const atRest: Drag = { dx: 0 };

/**
 * Defined outside the component so that its identity is stable; a new function on each render
 * would make React subscribe again.
 */
function onVisibilityChange(listener: () => void) {
  document.addEventListener("visibilitychange", listener);
  return () => document.removeEventListener("visibilitychange", listener);
}

export default function RecommendedTips() {
  const { impact } = useHaptics();
  const [position, setPosition] = useState<TipPosition>(() => ({ order: shuffleTips(), pos: 0 }));
  // Holds the tip itself rather than an index, so the sheet doesn't depend on the card's position.
  const [openTip, setOpenTip] = useState<RecommendedTip | null>(null);
  const [leaving, setLeaving] = useState<Direction | null>(null);
  const [enteredFrom, setEnteredFrom] = useState("below");
  const [drag, setDrag] = useState<Drag>(atRest);
  const [focused, setFocused] = useState(false);
  // Starting at minus infinity lets the first tap through when there has been no swipe.
  const swipeEndedAt = useRef(Number.NEGATIVE_INFINITY);

  const tabHidden = useSyncExternalStore(onVisibilityChange, () => document.hidden);
  const isCurrentPage = useIsCurrentPage();
  const paused = openTip !== null || drag.held || focused || tabHidden || !isCurrentPage;

  // A pause discards the time already waited, so the full 15 seconds start again afterwards.
  useEffect(() => {
    if (paused || leaving) return;
    const timer = setTimeout(() => setLeaving("up"), tipAutoAdvanceMs);
    return () => clearTimeout(timer);
  }, [paused, leaving]);

  useEffect(() => {
    if (!leaving) return;
    const timer = setTimeout(() => {
      // Only a move to the right goes back; left and up both go forward. The four updates land in
      // one render, so the new tip never appears with the old drag offset.
      setPosition((last) => stepTipCarousel(last, leaving === "right" ? -1 : 1));
      setEnteredFrom(tipEnterFrom[leaving]);
      setDrag(atRest);
      setLeaving(null);
    }, tipLeaveMs);
    return () => clearTimeout(timer);
  }, [leaving]);

  // The automatic advance sets `leaving` directly, so only moves made by the user call `impact`.
  function leave(direction: Direction) {
    impact();
    setLeaving(direction);
  }

  const swipe = useSwipe({
    onMove: (dx) => setDrag({ dx, held: true }),
    onEnd(dx, width) {
      swipeEndedAt.current = performance.now();
      const springsBack = Math.abs(dx) < tipSwipeFraction * width;
      // A swipe that changes the tip keeps its offset, so the exit continues from where the finger
      // let go. Either way `held` is dropped, which ends the pause.
      setDrag({ dx: springsBack ? 0 : dx, springsBack });
      if (!springsBack) leave(dx < 0 ? "left" : "right");
    },
  });

  // The checks run at the time of the click. They drop one that a swipe sets off, and any made
  // while the card is leaving.
  const tapped = (action: () => void) => () => {
    if (!leaving && performance.now() - swipeEndedAt.current > swipeClickMs) action();
  };

  const tip = position.order[position.pos];
  // An empty order renders nothing. This has to come after all the hooks, whose order must not
  // change between renders.
  if (!tip) return null;
  return (
    <>
      {/* The card stays mounted when its tip changes, so it keeps the focus. */}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: its two buttons take the input */}
      <div
        className="pane link-card tip-card"
        style={{ "--drag": `${drag.dx}px` }}
        data-springs={drag.springsBack}
        data-leaving={leaving}
        data-entered={enteredFrom}
        onFocus={({ target }) => setFocused(target.matches(":focus-visible"))}
        onBlur={() => setFocused(false)}
        {...swipe}
      >
        <button
          type="button"
          className="tip-back"
          aria-label="Předchozí tip"
          onClick={tapped(() => leave("right"))}
        >
          <ChevronLeftLineIcon />
        </button>
        <span className="set-icon" aria-hidden>
          {tip.emoji}
        </span>
        <span className="set-text">
          <button
            type="button"
            className="card-link set-label"
            onClick={tapped(() => setOpenTip(tip))}
          >
            {tip.title}
          </button>
          <span className="set-hint">{tip.teaser}</span>
        </span>
        <ChevronRightIcon className="set-arrow" />
      </div>
      {openTip && <TipSheet tip={openTip} onClose={() => setOpenTip(null)} />}
    </>
  );
}

/**
 * Its own button and the sheet both close through `onClose`, which clears `openTip` and so
 * unmounts it.
 */
function TipSheet({ tip, onClose }: { tip: RecommendedTip; onClose: () => void }) {
  return (
    <OverlaySheet title={tip.title} onClose={onClose}>
      <span className="set-icon tip-sheet-emoji" aria-hidden>
        {tip.emoji}
      </span>
      <p className="tip-sheet-body">{tip.body}</p>
      <button type="button" className="btn btn--wide tip-sheet-close" onClick={onClose}>
        Zavřít
      </button>
    </OverlaySheet>
  );
}
