import { act } from "react";
import { createRoot } from "react-dom/client";
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { GlowEdge } from "./GlowEdge";

const container = document.createElement("div");
const root = createRoot(container);

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  act(() => root.render(null));
  vi.useRealTimers();
});

const render = (loading: boolean) => act(() => root.render(<GlowEdge loading={loading} />));
const wait = (ms: number) => act(() => void vi.advanceTimersByTime(ms));
const streak = () => container.querySelector(".edge-glow-streak");

it("restarts the arcs in each busy period and leaves nothing behind after the fade-out", () => {
  render(true);
  const first = streak();
  render(false);
  expect(streak()).toBe(first);
  render(true);
  expect(streak()).not.toBe(first);

  render(false);
  wait(500);
  expect(container.innerHTML).toBe("");
  expect(vi.getTimerCount()).toBe(0);
});
