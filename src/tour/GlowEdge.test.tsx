import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { GlowEdge } from "./GlowEdge";

const container = document.createElement("div");
const root = createRoot(container);

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);
});
afterEach(() => {
  act(() => root.render(null));
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const render = (loading: boolean) => act(() => root.render(<GlowEdge loading={loading} />));
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const angles = () =>
  [...container.querySelectorAll<HTMLElement>(".edge-glow-layer")].map((layer) =>
    Number.parseFloat(layer.style.getPropertyValue("--pointer-deg")),
  );

it("turns while loading, restarts at its start angles and leaves nothing running", () => {
  render(true);
  wait(768);
  expect(angles()[0]).toBeCloseTo(90, -1);

  render(false);
  render(true);
  expect(angles()).toEqual([0, 180]);

  render(false);
  wait(500);
  expect(container.innerHTML).toBe("");
  expect(vi.getTimerCount()).toBe(0);
});

it("stands still with reduced motion", () => {
  vi.stubGlobal("matchMedia", () => ({ matches: true }));
  render(true);
  wait(1000);
  expect(angles()).toEqual([0, 180]);
});
