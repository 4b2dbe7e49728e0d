/*
 * Exercises the explorer run together with the real discovery step, using fake timers, a stubbed
 * geolocation and stubbed server replies. Each test feeds fixes or errors into the run's own
 * callbacks, moves the clock, and reads the list, toast or alert.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { listOf, namesOf, startWith, toast } from "../lists/testLists";
import { appStore } from "../state/appState";
import { explorerAlertAtom } from "../state/explorer";
import { api } from "../sync/api";
import { startExplorerRun } from "./explorerRun";

const watchPosition = vi.fn();
/**
 * Calls the success callback of the latest watch, as the device would.
 */
const fix = (latitude: number, accuracy = 10) =>
  watchPosition.mock.lastCall?.[0]({ coords: { latitude, longitude: 14, accuracy } });
const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000);
const places = ["Hrad", "Kašna", "Věž"].map((name, index) => ({
  name,
  location: "Stará Ves",
  lat: 50 + index / 1000,
  lng: 14,
}));
let stop: (() => void) | undefined;

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("navigator", { geolocation: { watchPosition, clearWatch() {} } });
  startWith([listOf("walk", [])]);
  vi.spyOn(api, "post").mockImplementation(async (path) => ({
    items: path.endsWith("DiscoverMapyPlaces") ? places : [{ title: "Starý hrad" }, { add: false }],
  }));
  stop = startExplorerRun("walk");
});
afterEach(() => {
  stop?.();
  vi.useRealTimers();
});

it("adds the judged places where the user stays, and none of them twice", async () => {
  fix(50);
  await minutes(4.5);
  expect(namesOf("walk")).toEqual([]);
  // About 11 metres away, which must not restart the stay; half a minute later the five minutes
  // are complete.
  fix(50.0001);
  await minutes(0.5);
  expect(toast()).toBe("Objevitel: 2 nová místa");
  expect(api.post).toHaveBeenCalledWith("/api/mapy/EvaluateDiscoveredPlace", { model: { places } });
  vi.mocked(api.post).mockResolvedValue({ items: [places[0]] });
  // About 111 metres on, a new stay begins. The castle found again lies at the same point as the
  // renamed item and is skipped.
  fix(50.001);
  await minutes(5);
  expect(namesOf("walk")).toEqual(["Starý hrad", "Věž"]);
});

it("doesn't claim what a locked list refused", async () => {
  startWith([listOf("walk", [], { locked: true })]);
  fix(50);
  await minutes(5);
  expect(toast()).toBe("Košík je zamčený");
});

it("ignores coarse fixes, and keeps a refusal until a fix comes", async () => {
  fix(50, 150);
  await minutes(2.5);
  expect(appStore.get(explorerAlertAtom)).toBe("unavailable");
  // The second callback receives the error, and code 1 means refused permission. The ticks that
  // follow must not replace that alert.
  watchPosition.mock.lastCall?.[1]({ code: 1 });
  await minutes(3);
  expect(appStore.get(explorerAlertAtom)).toBe("denied");
  fix(50);
  expect(appStore.get(explorerAlertAtom)).toBeNull();
});
