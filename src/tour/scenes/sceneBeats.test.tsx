/*
 * Checks the timing of the scenes by rendering them under fake timers and reading the container's
 * text. Every test goes through `render` and `wait`, which wrap React's work in `act` so that
 * effects have run before the text is read. The cleanup after each test also proves that an
 * unmounted scene leaves no timer behind.
 */
import { act, type ReactNode } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import CalendarScene from "./CalendarScene";
import DrawingScene from "./DrawingScene";
import { useExplorerWalk } from "./explorerWalk";
import ListScene from "./ListScene";
import TaskCopyScene from "./TaskCopyScene";
import VoiceRecipeScene from "./VoiceRecipeScene";
import VoiceScene from "./VoiceScene";
import WhatsHereScene from "./WhatsHereScene";

const container = document.createElement("div");
const root = createRoot(container);
const render = (scene: ReactNode) => act(() => root.render(scene));

/** In small steps, since each timer is set by the render after the one before. */
function wait(ms: number) {
  // One big jump would fire only the timer already set. A time that isn't a multiple of 10 is
  // rounded up.
  for (let passed = 0; passed < ms; passed += 10) act(() => void vi.advanceTimersByTime(10));
}

beforeEach(() => {
  vi.useFakeTimers();
});
// The timers must be counted before the real ones return.
afterEach(() => {
  render(null);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
});

// `ms` is the exact moment of a change: `before` must show 10 ms earlier, and `after` must match
// only then. For the picks that is 5100, the sum of the first seven beats.
it.each([
  ["a beat waits before its change", VoiceScene, 700, "Naslouchám", /dvě mléka0:01/],
  ["the clock sums the beats", VoiceScene, 2950, "máslo0:02", /bílý jogurt0:03/],
  ["the tail leads back to the start", VoiceScene, 8050, "Bílý jogurt", /^Naslouchám/],
  ["a dish is done with its first row", VoiceRecipeScene, 3600, "Zpracovávám", /4 ks✓.*3 položky/],
  ["a carried false counts", WhatsHereScene, 3200, "Zjišťuji polohu", /Co je tu\?☕/],
  ["a month cell holds two events", CalendarScene, 3600, "NákupZubař13", /Balík 16:00/],
  ["the picks stay while confirming", TaskCopyScene, 5100, "vybráno 2", /zkopírováno na 2/],
  ["history undoes the text", DrawingScene, 13_450, "Sraz u hradu", /^(?!.*Sraz).*2\/4/],
  ["a ticked row sinks", ListScene, 1700, "3Mléko", /2Máslo.*Mléko/],
])("%s", (_, Scene, ms, before, after) => {
  render(<Scene active armed />);
  wait(ms - 10);
  expect(container.textContent).toContain(before);
  expect(container.textContent).not.toMatch(after);
  wait(10);
  expect(container.textContent).toMatch(after);
});

// At 1000 ms the second beat is already 300 ms under way. Time left over from it would make the
// text change before the 690 ms are up.
it("rests at its start while inactive, and then waits the whole first beat again", () => {
  render(<VoiceScene active armed />);
  wait(1000);
  render(<VoiceScene active={false} armed />);
  expect(container.textContent).toMatch(/^Naslouchám/);
  expect(vi.getTimerCount()).toBe(0);

  render(<VoiceScene active armed />);
  wait(690);
  expect(container.textContent).toMatch(/^Naslouchám/);
});

const Walk = () => Math.floor(useExplorerWalk(true).position);

it("walks the explorer from stop to stop and starts over", () => {
  render(<Walk />);
  // The readings fall at 290, 1090, 1990, 3390, 4590 and 6590 ms. At 1090 the figure has walked
  // 790 of 1500 ms, or 9.48 of 18 indices, hence 9.
  const positions = [290, 800, 900, 1400, 1200, 2000].map((ms) => {
    wait(ms);
    return Number(container.textContent);
  });
  expect(positions).toEqual([0, 9, 18, 32, 36, 0]);
});
