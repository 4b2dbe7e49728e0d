import { expect, it, vi } from "vitest";
import { trackAppHeight } from "./trackAppHeight";

const appHeight = () => document.documentElement.style.getPropertyValue("--app-vh");

function resize(innerWidth: number, innerHeight: number): void {
  Object.assign(window, { innerWidth, innerHeight });
  dispatchEvent(new Event("resize"));
}

it("ignores the on-screen keyboard, but follows a rotation", () => {
  vi.useFakeTimers();
  Object.assign(window, { innerWidth: 390, innerHeight: 800 });
  const stop = trackAppHeight();
  resize(390, 400);
  expect(appHeight()).toBe("800px");
  resize(390, 844);
  expect(appHeight()).toBe("844px");
  resize(844, 390);
  expect(appHeight()).toBe("390px");

  dispatchEvent(new Event("orientationchange"));
  window.innerHeight = 350;
  vi.advanceTimersByTime(250);
  expect(appHeight()).toBe("350px");
  stop();
  vi.useRealTimers();
});
