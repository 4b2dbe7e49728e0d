import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { getLocation, locationErrorText } from "./location";

const phone = vi.hoisted(() => ({ native: false, plugin: {} as Record<string, unknown> }));
vi.mock("./platform", () => ({ isNativeApp: () => phone.native }));
vi.mock("@capacitor/core", () => ({ registerPlugin: () => phone.plugin }));

const fixAt = (latitude: number) => ({ coords: { latitude, longitude: 14 } });
const clearWatch = vi.fn();

/** A mock geolocation source that responds after the given ms; synchronously at 0. */
type Answer = [ms: number, answer: { code: number } | ReturnType<typeof fixAt>] | null;

function stubBrowser(coarse: Answer, precise: Answer): void {
  const source =
    (given: Answer) => (found: (fix: object) => void, fail: (error: object) => void) => {
      const answer = () => given && ("code" in given[1] ? fail : found)(given[1]);
      if (given?.[0]) setTimeout(answer, given[0]);
      else answer();
      return 7;
    };
  const geolocation = {
    getCurrentPosition: source(coarse),
    watchPosition: source(precise),
    clearWatch,
  };
  vi.stubGlobal("navigator", { geolocation });
}

/** The latitude, or the error message that the user sees. */
async function outcome() {
  const result = getLocation().then(
    ({ coords }) => coords.latitude,
    (failure) => locationErrorText(failure, phone),
  );
  await vi.runAllTimersAsync();
  return result;
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  clearWatch.mockClear();
});

const noFix = expect.stringContaining("GPS nemá signál");

it.each<[string, Answer, Answer, unknown]>([
  ["the first fix wins", [10, fixAt(1)], [20, fixAt(2)], 1],
  ["a watch that answers at once", null, [0, fixAt(2)], 2],
  ["a precise fix within the grace period", [10, { code: 2 }], [3000, fixAt(2)], 2],
  ["a precise fix after the grace period", [10, { code: 2 }], [5000, fixAt(2)], noFix],
  ["a refusal", [900, fixAt(1)], [10, { code: 1 }], expect.stringContaining("prohlížeče")],
  ["silence", null, null, noFix],
])("in a browser: %s", async (_, coarse, precise, expected) => {
  phone.native = false;
  stubBrowser(coarse, precise);
  expect(await outcome()).toEqual(expected);
  expect(clearWatch.mock.calls).toEqual([[7]]);
});

const fails = (code: string) => () => Promise.reject({ code });
const answers = (reply: object) => async () => reply;

it.each<[string, object, unknown]>([
  ["one call does it all", { locate: answers(fixAt(3).coords) }, 3],
  ["a refusal ends it", { locate: fails("permission") }, expect.stringContaining("aplikace")],
  ["no answer leaves it to the web view", { locate: () => new Promise(() => {}) }, 1],
  ["an older shell goes step by step", { waitForPosition: answers(fixAt(4).coords) }, 4],
  [
    "location stays off",
    { enable: answers({ enabled: false }) },
    expect.stringContaining("vypnutá"),
  ],
])("in the app: %s", async (_, methods, expected) => {
  phone.native = true;
  stubBrowser([10, fixAt(1)], null);
  const olderShell = {
    locate: fails("UNIMPLEMENTED"),
    enable: answers({ enabled: true }),
    ensureAccess: answers({ granted: true }),
    getPosition: answers({}),
  };
  Object.assign(phone.plugin, olderShell, methods);
  expect(await outcome()).toEqual(expected);
});
