import { expect, it, vi } from "vitest";
import { appStateAtom, appStore } from "../../../state/appState";
import { fillLocalStorage } from "../../../state/testStorage";
import { startServiceWorker } from "./serviceWorker";

it("moves an unused page to a new version, but not while a full localStorage refuses its changes", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockReturnValue();
  const reload = vi.spyOn(location, "reload").mockReturnValue();
  const registration = { update: async () => {} };
  const worker = Object.assign(new EventTarget(), {
    controller: {},
    register: async () => registration,
  });
  vi.stubGlobal("navigator", { serviceWorker: worker });
  await startServiceWorker();
  worker.dispatchEvent(new Event("controllerchange"));

  fillLocalStorage(() => true);
  appStore.set(appStateAtom, (state) => ({ ...state, activeListId: "l" }));
  vi.advanceTimersByTime(2 * 60 * 60 * 1000);
  expect(reload).not.toHaveBeenCalled();
  vi.unstubAllGlobals();
  vi.advanceTimersByTime(10_000);
  expect(reload).toHaveBeenCalledOnce();
  expect(localStorage.getItem("kvelo_v1")).toContain('"activeListId":"l"');
});
