import { f7 } from "framework7-react";
import { lockPointer } from "./pointerLock";
import {
  beginGesture,
  endGesture,
  type Gesture,
  glide,
  moveGesture,
  type Point,
  type ScrollRange,
} from "./sheetGesture";

const textFields = "input, textarea, [contenteditable='true']";
const sheetNoDragSelector = `${textFields}, select, option, [data-no-sheet-drag], .picker-columns`;
const dragPointerLockMs = 350;
/** A closed sheet has unmounted by then. One that hasn't is reset. */
export const sheetCloseCleanupMs = 450;

/** The sheet's drag offset, and whether the drag has closed it. */
export interface DragState {
  dragY: number;
  closing: boolean;
}

export interface SheetDragOptions {
  /** More elements that don't start a drag, besides fields and pickers. */
  noDragSelector?: string;
  /** Replaces the default exclusions. "" excludes nothing. */
  noDragSelectorOnly?: string;
  /** Makes the sheet expandable: called when it was dragged up far enough. */
  onExpand?: () => void;
  /** Called before a drag closes the sheet. True keeps it open. */
  onCollapse?: () => boolean;
  closeDistance?: number;
  flickMinDistance?: number;
}

interface SheetDragOwner extends SheetDragOptions {
  close: () => void;
}

/**
 * Attaches the drag gesture to `root`. `owner` is a getter, so the latest options are always used.
 * Returns the cleanup function.
 */
export function attachSheetDrag(
  root: HTMLElement,
  owner: () => SheetDragOwner,
  onChange: (state: DragState) => void,
): () => void {
  let gesture: Gesture | null = null;
  let pointerId = 0;
  let scroller: Element | null = null;
  let frame = 0;
  let cleanup = 0;
  let sheet = root;
  let parts = [root];

  function applyOffset(offset: number): void {
    for (const part of parts) {
      part.classList.add("dragging");
      part.style.setProperty("--sheet-drag", `${offset}px`);
    }
    onChange({ dragY: offset, closing: false });
  }

  function rest(): void {
    for (const part of parts) {
      part.classList.remove("dragging", "is-sheet-closing");
      part.removeAttribute("data-sheet-closing");
      part.style.setProperty("--sheet-drag", "0px");
      part.style.removeProperty("--sheet-drag-base");
    }
    onChange({ dragY: 0, closing: false });
  }

  /**
   * A Framework7 sheet closes without animation; other sheets animate out from the release point.
   */
  function leave(dragY: number): void {
    for (const part of parts) {
      part.classList.remove("dragging");
      part.classList.add("is-sheet-closing");
      part.setAttribute("data-sheet-closing", "");
    }
    const f7Sheet = f7.sheet.get(sheet);
    if (f7Sheet) f7Sheet.params.animate = false;
    onChange({ dragY, closing: true });
    cleanup = window.setTimeout(rest, sheetCloseCleanupMs);
    owner().close();
  }

  function press(event: PointerEvent): void {
    if (event.button !== 0) return;
    cancelAnimationFrame(frame);
    const { target } = event;
    if (gesture && event.pointerId !== pointerId) {
      // A second finger starts a pinch zoom, unless the first is already dragging.
      if (gesture.mode === "pending") gesture = null;
      return;
    }
    if (!event.isPrimary || !(target instanceof Element)) return;
    const excluded = excludedBy(owner());
    if (excluded && target.closest(excluded)) return;
    // In a text field a finger scrolls, but a mouse selects text.
    if (event.pointerType === "mouse" && target.closest(textFields)) return;
    // A nested sheet handles its own gestures.
    if (target.closest("[data-sheet-drag-root]") !== root) return;
    gesture = beginGesture(pointOf(event));
    pointerId = event.pointerId;
    scroller = findScrollable(target, root);
    sheet = sheetOf(root);
    parts = [root, sheet];
  }

  function move(event: PointerEvent): void {
    if (!gesture || event.pointerId !== pointerId) return;
    if (event.buttons === 0) {
      // The mouse button was released outside the sheet.
      gesture = null;
      return;
    }
    const scroll = scroller && scrollRange(scroller);
    const next = moveGesture(gesture, pathOf(event), scroll, owner().onExpand !== undefined);
    if (next.gesture.mode === "expand" && gesture.mode !== "expand")
      sheet.style.setProperty("--sheet-drag-base", `${sheet.offsetHeight}px`);
    // Capture only once the sheet moves: a captured mouse would click the root, not the button.
    const taken = gesture.mode === "pending" && !["pending", "ignore"].includes(next.gesture.mode);
    if (taken) root.setPointerCapture(pointerId);
    gesture = next.gesture;
    if (scroller && next.scrollTop !== undefined) scroller.scrollTop = next.scrollTop;
    if (next.offset !== undefined) applyOffset(next.offset);
  }

  function release(event: PointerEvent): void {
    if (!gesture || event.pointerId !== pointerId) return;
    const { mode, speed, start } = gesture;
    const at = pointOf(event);
    const outcome = event.type === "pointercancel" ? "rest" : endGesture(gesture, at, owner());
    gesture = null;
    if (outcome === "momentum" && scroller) startMomentum(scroller, speed, at.at);
    if (mode !== "drag" && mode !== "expand") return;
    lockPointer(dragPointerLockMs, at);
    if (outcome === "close" && !owner().onCollapse?.()) {
      leave(at.y - start.y);
      return;
    }
    if (outcome === "expand") owner().onExpand?.();
    rest();
  }

  function startMomentum(element: Element, startSpeed: number, startedAt: number): void {
    let speed = startSpeed;
    let last = startedAt;
    const step = (now: number) => {
      const next = glide(speed, now - last, scrollRange(element));
      element.scrollTop = next.scrollTop;
      speed = next.speed;
      last = now;
      if (speed !== 0) frame = requestAnimationFrame(step);
    };
    frame = requestAnimationFrame(step);
  }

  function stopNativeScroll(event: TouchEvent): void {
    if (gesture && gesture.mode !== "ignore" && event.cancelable) event.preventDefault();
  }

  root.addEventListener("pointerdown", press, true);
  root.addEventListener("pointermove", move, true);
  root.addEventListener("pointerup", release, true);
  root.addEventListener("pointercancel", release, true);
  root.addEventListener("touchmove", stopNativeScroll, { capture: true, passive: false });
  return () => {
    root.removeEventListener("pointerdown", press, true);
    root.removeEventListener("pointermove", move, true);
    root.removeEventListener("pointerup", release, true);
    root.removeEventListener("pointercancel", release, true);
    root.removeEventListener("touchmove", stopNativeScroll, true);
    cancelAnimationFrame(frame);
    clearTimeout(cleanup);
    rest();
  };
}

/** The Framework7 sheet around the root. A root nested in another root is its own sheet. */
function sheetOf(root: HTMLElement): HTMLElement {
  const isInside = root.parentElement?.closest("[data-sheet-drag-root]");
  return (isInside ? null : root.closest<HTMLElement>(".sheet-modal")) ?? root;
}

function excludedBy({ noDragSelector, noDragSelectorOnly }: SheetDragOptions): string {
  if (noDragSelectorOnly !== undefined) return noDragSelectorOnly;
  return noDragSelector ? `${sheetNoDragSelector}, ${noDragSelector}` : sheetNoDragSelector;
}

function pointOf(event: PointerEvent): Point {
  return { x: event.clientX, y: event.clientY, at: event.timeStamp };
}

/** A slow device coalesces several moves into one event, which may hold a whole flick. */
function pathOf(event: PointerEvent): Point[] {
  // Older versions of Safari lack `getCoalescedEvents`.
  const moves = event.getCoalescedEvents?.() ?? [];
  return moves.length > 0 ? moves.map(pointOf) : [pointOf(event)];
}

function scrollRange(element: Element): ScrollRange {
  return { top: element.scrollTop, bottom: element.scrollHeight - element.clientHeight };
}

/** The nearest scrollable ancestor of the pressed element, up to and including the root. */
function findScrollable(pressed: Element, root: Element): Element | null {
  for (let element: Element | null = pressed; element; element = element.parentElement) {
    const scrolls = /auto|scroll|overlay/.test(getComputedStyle(element).overflowY);
    if (scrolls && element.scrollHeight > element.clientHeight + 1) return element;
    if (element === root) return null;
  }
  return null;
}
