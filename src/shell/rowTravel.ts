const flipSpeedPxPerMs = 1.4;
const flipMinMs = 200;
const flipMaxMs = 560;

type Edges = Pick<DOMRect, "top" | "bottom">;
type Place = Edges & Pick<DOMRect, "left">;

/** The fraction of a row's move that lies within the visible part of the list. */
export function visibleTravelFraction(from: Edges, to: Edges, visible: Edges): number {
  const travel = to.top - from.top;
  if (travel === 0) return 1;
  const room = travel > 0 ? visible.bottom - from.top : visible.top - from.bottom;
  return Math.min(1, Math.max(0, room / travel));
}

/** The FLIP animation of a moved row; undefined when none of it would be visible. */
export function rowTravel(
  from: Place,
  to: Place,
  visible: Edges,
): { keyframes: Keyframe[]; options: KeyframeAnimationOptions } | undefined {
  const dx = from.left - to.left;
  const dy = from.top - to.top;
  const fraction = visibleTravelFraction(from, to, visible);
  if ((Math.abs(dx) < 1 && Math.abs(dy) < 1) || fraction === 0) return undefined;
  const rest = 1 - fraction;
  const duration = (Math.hypot(dx, dy) * fraction) / flipSpeedPxPerMs;
  const lifted = {
    // Above Framework7's swipeout rows.
    zIndex: 11,
    // The colour of the rows, but opaque: the text under a moving row must not show through.
    background: "linear-gradient(var(--color-surface) 0 0), var(--color-bg)",
    borderRadius: "var(--radius-l)",
    boxShadow: "var(--shadow-2)",
  };
  return {
    keyframes: [
      { transform: `translate(${dx}px, ${dy}px)`, ...lifted },
      { transform: `translate(${dx * rest}px, ${dy * rest}px)`, ...lifted },
    ],
    options: {
      duration: Math.min(flipMaxMs, Math.max(flipMinMs, duration)),
      // A row that leaves the visible part must not slow down at its edge.
      easing: fraction === 1 ? "cubic-bezier(0.22, 1, 0.36, 1)" : "linear",
    },
  };
}
