import { latLng, map, point, type TileLayer } from "leaflet";
import { afterEach, expect, it, vi } from "vitest";
import { api } from "../../sync/api";
import { ApiError } from "../../sync/apiErrors";
import { hitTestPins, pinRenderPlan } from "./canvasPins";
import { clusterPlaces, clusterRing } from "./clusters";
import { pinIcon, symbolPin } from "./pins";
import { safeAttribution } from "./safeContent";
import { addTiles } from "./tiles";

afterEach(() => void vi.useRealTimers());

it("never reads a pin's text or color as markup", () => {
  const pin = { ...symbolPin, content: "<img src=x>", color: "red; position: fixed" };
  expect((pinIcon(pin).options.html as HTMLElement).outerHTML).toBe(
    '<span class="" style="--pin: #8C95A0;">&lt;img src=x&gt;</span>',
  );
});

it("keeps only the text and the https links of an attribution", () => {
  const html =
    '<b>©</b> <a href="https://a.cz" style="inset:0">A</a> <a href="javascript:x">B</a><img>';
  expect(safeAttribution(html)).toBe(
    '© <a href="https://a.cz" target="_blank" rel="noopener">A</a> B',
  );
});

it.each([
  [[0, 48], [[0, 48]]],
  [
    [0, 48.01],
    [[0], [48.01]],
  ],
  [
    [80, 40, 0],
    [[80, 40], [0]],
  ],
])("groups places at the pixels %j", (pixels, groups) => {
  const flat = {
    project: (at: unknown) => point(at as [number, number]),
    unproject: (at: unknown) => latLng(at as [number, number]),
  };
  const clusters = clusterPlaces(
    flat,
    pixels.map((lat) => ({ lat, lng: 0 })),
    14,
  );
  expect(clusters.map(({ places }) => places.map(({ lat }) => lat))).toEqual(groups);
});

it("splits a group's ring by symbol, with a gap for unknown ones", () => {
  const symbols = ["a", "b"].map((code) => ({ code, label: code }));
  const ring = clusterRing(
    [..."baa?"].map((symbol) => ({ symbol })),
    symbols,
  );
  const arcs = [...ring.querySelectorAll("circle")].map((arc) =>
    ["stroke-dasharray", "stroke-dashoffset"].map((name) => arc.getAttribute(name)),
  );
  expect(arcs).toEqual([
    ["50.00 50.00", "25.00"],
    ["25.00 75.00", "-25.00"],
  ]);
  expect(ring.textContent).toBe("4");
});

it("paints from 40 located places on, and hits the head of the topmost pin", () => {
  const places = Array.from({ length: 39 }, () => ({ lat: 50, lng: 14 }));
  expect(pinRenderPlan([...places, { lat: null }])).toBe("dom");
  expect(pinRenderPlan([...places, { lat: 1, lng: 1 }])).toBe("canvas");

  const pins = [
    { x: 100, y: 100 },
    { x: 104, y: 100 },
  ];
  expect(hitTestPins(pins, { x: 100, y: 79 }, (pin) => pin)).toBe(pins[1]);
  expect(hitTestPins(pins, { x: 100, y: 100 }, (pin) => pin)).toBeNull();
});

it("reports loaded tiles, and changes to the fallback when the allowance is used up", async () => {
  vi.useFakeTimers();
  const post = vi
    .spyOn(api, "post")
    .mockRejectedValueOnce(new TypeError("Failed to fetch"))
    .mockRejectedValueOnce(new ApiError("/api/mapy/ReportMapyTiles", 429, {}));
  const view = map(document.createElement("div")).setView([50, 14], 13);
  const remove = addTiles(view, { url: "/{z}/{x}/{y}", attribution: "Služba", metered: true });
  const layers = () => {
    const found: TileLayer[] = [];
    view.eachLayer((layer) => found.push(layer as TileLayer));
    return found;
  };

  layers()[0]?.fire("tileload").fire("tileload");
  await vi.advanceTimersByTimeAsync(10_000);
  layers()[0]?.fire("tileload");
  await vi.advanceTimersByTimeAsync(10_000);
  expect(post.mock.calls.map(([, body]) => body)).toEqual([
    { model: { count: 2 } },
    { model: { count: 3 } },
  ]);
  expect(layers().map((layer) => layer.options.attribution)).toEqual([
    expect.stringContaining("OpenStreetMap"),
  ]);
  remove();
  expect(layers()).toEqual([]);
});
