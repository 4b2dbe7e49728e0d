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
/** By then a closed sheet is gone. One that is still there takes its place again. */
export const sheetCloseCleanupMs = 450;

/** How far the sheet is drawn from its place, and whether the pull has closed it. */
export interface DragState {
  dragY: number;
  closing: boolean;
}

export interface SheetDragOptions {
  /** A press inside such an element starts no gesture, nor does one in a field or a picker. */
  noDragSelector?: string;
  /** Replaces fields and pickers too. The empty text excludes nothing. */
  noDragSelectorOnly?: string;
  /** Makes the sheet expandable: called when it was pulled up far enough. */
  onExpand?: () => void;
  /** Asked before a pull closes the sheet. True keeps it open. */
  onCollapse?: () => boolean;
  closeDistance?: number;
  flickMinDistance?: number;
}

interface SheetDragOwner extends SheetDragOptions {
  close: () => void;
}

/**
 * Lets a sheet follow the finger or the mouse that pulls at `root`. The owner is read whenever
 * something is asked of it. Gives the function that ends it all.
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

  /** A sheet of the kit vanishes where it was let go; others leave from there in their own way. */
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
    // A second finger doesn't take over.
    if ((gesture && event.pointerId !== pointerId) || !(target instanceof Element)) return;
    const excluded = excludedBy(owner());
    if (excluded && target.closest(excluded)) return;
    // A finger scrolls wherever it lies; a mouse marks text.
    if (event.pointerType === "mouse" && target.closest(textFields)) return;
    // A sheet inside this one follows its own finger.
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
      // The mouse was let go outside the sheet.
      gesture = null;
      return;
    }
    const scroll = scroller && scrollRange(scroller);
    const next = moveGesture(gesture, pathOf(event), scroll, owner().onExpand !== undefined);
    if (next.gesture.mode === "expand" && gesture.mode !== "expand")
      sheet.style.setProperty("--sheet-drag-base", `${sheet.offsetHeight}px`);
    // Not before the sheet moves: a captured mouse would click the root, not the pressed button.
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

/** The kit's sheet around the root. A root that lies in another one is a sheet by itself. */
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

/** A slow phone reports several moves at once, and a flick may be all of them. */
function pathOf(event: PointerEvent): Point[] {
  // Older versions of Safari don't have the single moves.
  const moves = event.getCoalescedEvents?.() ?? [];
  return moves.length > 0 ? moves.map(pointOf) : [pointOf(event)];
}

function scrollRange(element: Element): ScrollRange {
  return { top: element.scrollTop, bottom: element.scrollHeight - element.clientHeight };
}

/** The nearest content around the pressed element that can be scrolled, the root included. */
function findScrollable(pressed: Element, root: Element): Element | null {
  for (let element: Element | null = pressed; element; element = element.parentElement) {
    const scrolls = /auto|scroll|overlay/.test(getComputedStyle(element).overflowY);
    if (scrolls && element.scrollHeight > element.clientHeight + 1) return element;
    if (element === root) return null;
  }
  return null;
}
