import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, it, vi } from "vitest";
import { FabSatellite } from "./FabSatellite";

it("unmounts after its exit animation, unless it is shown again first", () => {
  vi.useFakeTimers();
  const place = document.createElement("div");
  const root = createRoot(place);
  const render = (show: boolean) => act(() => root.render(<FabSatellite show={show} />));
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));
  const phase = () => place.firstElementChild?.className;

  render(true);
  expect(phase()).toBe("fab-btn is-entering");
  render(false);
  pass(200);
  expect(phase()).toBe("fab-btn is-leaving");
  render(true);
  pass(300);
  expect(phase()).toBe("fab-btn is-entering");
  render(false);
  pass(300);
  expect(phase()).toBeUndefined();
  vi.useRealTimers();
});
