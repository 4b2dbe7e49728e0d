import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { installPointerLockGuard, lockPointer } from "./pointerLock";

beforeEach(() => {
  vi.useFakeTimers();
  installPointerLockGuard();
  document.body.innerHTML = `
    <div class="sheet-backdrop"><button class="in-dialog">Uložit</button></div>
    <div class="page"><button class="next" aria-label="Další">›</button></div>
    <div class="page"><button class="next on-next" aria-label="Další">›</button></div>
    <button class="sheet-popup-close">✕</button>
    <button class="item-cat">Pečivo</button>
    <button class="row">Mléko</button>`;
});
afterEach(() => {
  vi.advanceTimersByTime(1000);
  vi.useRealTimers();
});

/** Whether a click there reaches the element. */
function click(selector: string, x = 300, y = 300, detail = 1): boolean {
  const reached = vi.fn();
  const element = document.querySelector(selector);
  element?.addEventListener("click", reached, { once: true });
  const at = { clientX: x, clientY: y, detail, bubbles: true };
  element?.dispatchEvent(new MouseEvent("click", at));
  return reached.mock.calls.length > 0;
}

function press(x: number, y: number): void {
  document.body.dispatchEvent(
    new PointerEvent("pointerdown", { clientX: x, clientY: y, bubbles: true }),
  );
}

it("keeps clicks off backdrops and close buttons for half a second", () => {
  lockPointer();
  const places = [".sheet-backdrop", ".sheet-popup-close", ".row", ".in-dialog"];
  expect(places.map((at) => click(at))).toEqual([false, false, true, true]);
  vi.advanceTimersByTime(499);
  lockPointer(1);
  expect(click(".sheet-backdrop")).toBe(false);
  vi.advanceTimersByTime(1);
  expect(click(".sheet-backdrop")).toBe(true);
});

it("swallows what is left of the closing tap, but not a new one in its place", () => {
  lockPointer(500, { x: 100, y: 100 });
  expect(click(".row", 140, 140)).toBe(true);
  expect(click(".row", 130, 130)).toBe(false);
  expect(click(".item-cat", 130, 130)).toBe(true);
  press(110, 110);
  expect(click(".row", 110, 110)).toBe(true);
});

it("keeps the second half of a double click off what the first has opened", () => {
  const doubleClick = (first: string, second: string) => [click(first), click(second, 300, 300, 2)];
  expect(doubleClick(".row", ".sheet-backdrop")).toEqual([true, false]);
  expect(doubleClick(".in-dialog", ".in-dialog")).toEqual([true, true]);
  expect(doubleClick(".next", ".on-next")).toEqual([true, true]);
});
