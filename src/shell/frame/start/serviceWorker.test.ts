import { expect, it, vi } from "vitest";
import { startServiceWorker } from "./serviceWorker";

it("lets a waiting version take over after a page load, without another reload", async () => {
  vi.useFakeTimers();
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  const serviceWorker = Object.assign(new EventTarget(), {
    controller: {},
    register: async () => ({
      waiting: { postMessage: () => serviceWorker.dispatchEvent(new Event("controllerchange")) },
    }),
  });
  const taken = vi.fn();
  serviceWorker.addEventListener("controllerchange", taken);
  vi.stubGlobal("navigator", Object.assign(Object.create(navigator), { serviceWorker }));
  await startServiceWorker();
  vi.advanceTimersByTime(10_000);
  expect(taken).toHaveBeenCalledOnce();
  expect(reload).not.toHaveBeenCalled();
});
