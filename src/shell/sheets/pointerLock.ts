/*
 * The tap that closes an overlay, and a quick second one, must not land on what lies under it: for a
 * short while after a close, such clicks are swallowed. So is the second half of a double click when
 * the first has brought something else under the pointer.
 */

const pointerLockMs = 500;
const pointerLockRadius = 56;

const backdrops = "[class*='-backdrop']";
const closeButtons =
  ".sheet-popup-close, .item-detail-close, .sheet-close, [aria-label='Zavřít'], [aria-label='Close']";
const alwaysAllowed = "[data-item-place], [data-item-detail], button.item-cat";
const surfaces = `.page, .modal-in, .overlay-sheet, ${backdrops}`;

interface Point {
  x: number;
  y: number;
}

let lockEnd = 0;
let unlockTimer: number | undefined;
let closingPoint: Point | undefined;
let lastPress: Point | undefined;
/** Where the first of several quick clicks went. */
let firstClick: (Point & { surface?: Element | null; label?: string | null }) | undefined;
let guarded = false;

const isLocked = () => performance.now() < lockEnd;

/** Starts the lock or extends it; no call makes it shorter. */
export function lockPointer(ms = pointerLockMs, point?: Point): void {
  const now = performance.now();
  if (!isLocked()) lastPress = undefined;
  lockEnd = Math.max(lockEnd, now + ms);
  closingPoint = point ?? closingPoint;
  document.documentElement.classList.add("overlay-pointer-lock");
  clearTimeout(unlockTimer);
  unlockTimer = window.setTimeout(unlock, lockEnd - now);
}

/** For close buttons: locks as soon as the click in hand has done its work. */
export function lockPointerSoon(point?: Point): void {
  setTimeout(() => lockPointer(pointerLockMs, point), 0);
}

function unlock(): void {
  lockEnd = 0;
  closingPoint = undefined;
  lastPress = undefined;
  document.documentElement.classList.remove("overlay-pointer-lock");
}

/** Starts the guard that the lock works through. Once for a page load, before anything is drawn. */
export function installPointerLockGuard(): void {
  if (guarded) return;
  guarded = true;
  window.addEventListener("pointerdown", rememberPress, true);
  window.addEventListener("click", swallowClick, true);
}

function rememberPress(event: PointerEvent): void {
  if (!isLocked()) return;
  lastPress = { x: event.clientX, y: event.clientY };
  // A new press near the closing point is meant for what is there now.
  if (isNear(lastPress, closingPoint)) closingPoint = undefined;
}

function swallowClick(event: MouseEvent): void {
  if (!isStrayDoubleClick(event) && !(isLocked() && isBlockedByLock(event))) return;
  event.preventDefault();
  event.stopImmediatePropagation();
}

function isStrayDoubleClick({ detail, target, clientX: x, clientY: y }: MouseEvent): boolean {
  const element = target instanceof Element ? target : undefined;
  const surface = element?.closest(surfaces);
  const label = element?.closest("button")?.getAttribute("aria-label");
  if (detail !== 2 || !isNear({ x, y }, firstClick)) {
    firstClick = { x, y, surface, label };
    return false;
  }
  // The same button on the next page is meant: so one goes from item to item.
  if (label && label === firstClick?.label) return false;
  return Boolean(surface) && surface !== firstClick?.surface;
}

function isBlockedByLock(event: MouseEvent): boolean {
  const point = { x: event.clientX, y: event.clientY };
  const nearClosing = isNear(point, closingPoint);
  if (isInside(event.target, alwaysAllowed) || (nearClosing && isNear(point, lastPress))) {
    lastPress = undefined;
    return false;
  }
  return (
    nearClosing ||
    isInside(event.target, closeButtons) ||
    // Itself: a dialog may lie inside its backdrop.
    (event.target instanceof Element && event.target.matches(backdrops))
  );
}

function isNear(a: Point, b: Point | undefined): boolean {
  return b !== undefined && (a.x - b.x) ** 2 + (a.y - b.y) ** 2 <= pointerLockRadius ** 2;
}

function isInside(target: EventTarget | null, selector: string): boolean {
  return target instanceof Element && target.closest(selector) !== null;
}
