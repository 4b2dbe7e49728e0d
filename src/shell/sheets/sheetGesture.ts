/*
 * The sheet gesture as a pure state machine: drag down to close, drag up to expand, or scroll the
 * content. Scrolling turns into dragging at the ends of the content.
 */

const sheetDragCloseDistance = 48;
const sheetDragSlop = 8;
const sheetExpandDistance = 36;
/** Speeds are in px/ms. */
const sheetFlickVelocity = 0.4;
const momentumMinVelocity = 0.02;
const momentumDecayPerMs = 0.997;
const momentumMaxStepMs = 50;
/** A release after a pause this long is not a flick. */
const restMs = 100;

export interface Point {
  x: number;
  y: number;
  /** Milliseconds on a monotonic clock. */
  at: number;
}

/** The content's scroll offset and its maximum. */
export interface ScrollRange {
  top: number;
  bottom: number;
}

export interface Gesture {
  /** A horizontal gesture is ignored: it belongs to the content. */
  mode: "pending" | "drag" | "scroll" | "expand" | "ignore";
  start: Point;
  last: Point;
  speed: number;
}

export interface Move {
  gesture: Gesture;
  /** The sheet's drag offset; negative while it expands. */
  offset?: number;
  scrollTop?: number;
}

export function beginGesture(at: Point, mode: Gesture["mode"] = "pending"): Gesture {
  return { mode, start: at, last: at, speed: 0 };
}

/** Advances the gesture through all pointer positions since the last call. */
export function moveGesture(
  gesture: Gesture,
  path: readonly Point[],
  scroll: ScrollRange | null,
  expandable: boolean,
): Move {
  let move: Move = { gesture };
  for (const to of path) {
    const range = scroll && { ...scroll, top: move.scrollTop ?? scroll.top };
    move = { ...move, ...moveTo(move.gesture, to, range, expandable) };
  }
  return move;
}

function moveTo(
  gesture: Gesture,
  to: Point,
  scroll: ScrollRange | null,
  expandable: boolean,
): Move {
  switch (gesture.mode) {
    case "pending":
      return leavePending(gesture, to, scroll, expandable);
    case "drag":
      return {
        gesture: { ...gesture, last: to, speed: smoothSpeed(gesture, to, to.y - gesture.last.y) },
        offset: Math.max(0, to.y - gesture.start.y),
      };
    case "expand":
      return to.y - gesture.start.y > sheetDragSlop
        ? { gesture: beginGesture(to, "drag"), offset: 0 }
        : { gesture: { ...gesture, last: to }, offset: Math.min(0, to.y - gesture.start.y) };
    case "scroll":
      return scrollContent(gesture, to, scroll, expandable);
    case "ignore":
      return { gesture };
  }
}

function leavePending(
  gesture: Gesture,
  to: Point,
  scroll: ScrollRange | null,
  expandable: boolean,
): Move {
  const dx = to.x - gesture.start.x;
  const dy = to.y - gesture.start.y;
  if (Math.abs(dy) < sheetDragSlop && Math.abs(dx) < sheetDragSlop) return { gesture };
  if (Math.abs(dx) > Math.abs(dy)) return { gesture: { ...gesture, mode: "ignore" } };
  const up = dy < 0;
  if (up && expandable && (!scroll || scroll.top >= scroll.bottom - 1))
    return { gesture: beginGesture(to, "expand"), offset: 0 };
  if (up || (scroll && scroll.top > 0)) return { gesture: beginGesture(to, "scroll") };
  return {
    gesture: { ...beginGesture(to, "drag"), start: gesture.start },
    offset: Math.max(0, dy),
  };
}

function scrollContent(
  gesture: Gesture,
  to: Point,
  scroll: ScrollRange | null,
  expandable: boolean,
): Move {
  const step = to.y - gesture.last.y;
  if (!scroll) {
    if (!expandable || step === 0) return { gesture };
    return { gesture: beginGesture(to, step < 0 ? "expand" : "drag"), offset: 0 };
  }
  const top = scroll.top - step;
  if (step > 0 && top <= 0) return { gesture: beginGesture(to, "drag"), scrollTop: 0, offset: 0 };
  if (step < 0 && expandable && top >= scroll.bottom)
    return { gesture: beginGesture(to, "expand"), scrollTop: scroll.bottom, offset: 0 };
  return {
    gesture: { ...gesture, last: to, speed: smoothSpeed(gesture, to, -step) },
    scrollTop: Math.min(Math.max(top, 0), scroll.bottom),
  };
}

function smoothSpeed(gesture: Gesture, to: Point, distance: number): number {
  const elapsed = to.at - gesture.last.at;
  return elapsed > 0 ? 0.3 * gesture.speed + 0.7 * (distance / elapsed) : gesture.speed;
}

/** The outcome of releasing the pointer. Only a fast scroll gets momentum. */
export function endGesture(
  gesture: Gesture,
  at: Point,
  {
    closeDistance = sheetDragCloseDistance,
    flickMinDistance = sheetDragSlop,
  }: { closeDistance?: number; flickMinDistance?: number } = {},
): "close" | "expand" | "momentum" | "rest" {
  const dy = at.y - gesture.start.y;
  const moving = at.at - gesture.last.at < restMs;
  if (gesture.mode === "drag") {
    const flick = moving && dy > flickMinDistance && gesture.speed >= sheetFlickVelocity;
    return dy >= closeDistance || flick ? "close" : "rest";
  }
  if (gesture.mode === "expand") return dy <= -sheetExpandDistance ? "expand" : "rest";
  const glides = moving && Math.abs(gesture.speed) >= momentumMinVelocity;
  return gesture.mode === "scroll" && glides ? "momentum" : "rest";
}

/** One frame of momentum scrolling. A returned speed of 0 ends it. */
export function glide(
  speed: number,
  elapsedMs: number,
  { top, bottom }: ScrollRange,
): { speed: number; scrollTop: number } {
  const step = Math.min(Math.max(elapsedMs, 0), momentumMaxStepMs);
  const scrollTop = Math.min(Math.max(top + speed * step, 0), bottom);
  const next = speed * momentumDecayPerMs ** step;
  const atEnd = speed < 0 ? scrollTop <= 0 : scrollTop >= bottom;
  return { speed: atEnd || Math.abs(next) < momentumMinVelocity ? 0 : next, scrollTop };
}
