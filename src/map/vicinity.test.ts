import { expect, it } from "vitest";
import { formatDistance } from "../utils/geo";
import { kmForZoom, vicinityCameraStep, zoomForRadius } from "./cameraMath";
import { formatVicinityKm, placesWithinRadius, toggleVicinityAt } from "./vicinity";

it.each([
  [Number.NaN, "2 km"],
  [0, "0,5 km"],
  [0.75, "1 km"],
  [2.26, "2,5 km"],
  [31, "30 km"],
])("snaps the radius %d", (km, text) => expect(formatVicinityKm(km)).toBe(text));

it.each([
  [949, "950 m"],
  [950, "0,9 km"],
  [9951, "10,0 km"],
  [12_345, "12 km"],
])("writes the distance %d", (meters, text) => expect(formatDistance(meters)).toBe(text));

it("counts a place up to a meter beyond the radius, and none without a position", () => {
  const north = (meters: number) => ({ lat: 0.001 + meters / 111_195, lng: 0 });
  const places = [north(500.9), north(501.5), { lat: 0, lng: 0 }, { lat: null }];
  expect(placesWithinRadius(places, north(0), 500)).toEqual([places[0]]);
});

it("removes the circle when it is asked for at its own centre", () => {
  const circle = toggleVicinityAt({ lat: 50, lng: 14 }, null);
  expect(toggleVicinityAt({ lat: 50, lng: 14 }, circle)).toBeNull();
  expect(toggleVicinityAt({ lat: 51, lng: 14 }, circle)).toMatchObject({ lat: 51, km: 2 });
});

const view = { lat: 50, widthPx: 390, heightPx: 844 };

it("finds the zoom at which a circle fills the width, and back", () => {
  // At zoom 13 and 50° a pixel is 12.28 m.
  expect(zoomForRadius({ ...view, radiusMeters: 195 * 12.283 })).toBeCloseTo(13, 2);
  expect(kmForZoom(13, view)).toBeCloseTo(2.395, 2);
});

it("moves the camera at bounded rates, and lands exactly", () => {
  const frame = {
    ...view,
    visualZoom: 16,
    visualKm: 1,
    targetKm: 10,
    padBottom: 0,
    targetPadBottom: 300,
  };
  const step = vicinityCameraStep({ ...frame, dtMs: 16 });
  expect(step).toMatchObject({ km: 2 ** 0.08, zoom: 15.92, padBottom: 12.8, settled: false });
  const last = vicinityCameraStep({ ...frame, dtMs: 1_000_000 });
  expect(last).toMatchObject({ km: 10, padBottom: 300, settled: true });
});
