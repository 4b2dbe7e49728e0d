import { expect, it } from "vitest";
import { filterPixels } from "./colorFilters";
import { cropSquare, filterChain, noEdits } from "./photoEdits";

it.each([
  [1280, 720, {}, { left: 280, top: 0, side: 720 }],
  [720, 1280, {}, { left: 0, top: 280, side: 720 }],
  [720, 1280, { zoom: 2 }, { left: 180, top: 460, side: 360 }],
  [720, 1280, { dx: 28 }, { left: -72, top: 280, side: 720 }],
  [720, 720, { zoom: 2, dy: -28 }, { left: 180, top: 216, side: 360 }],
])("crops %i × %i with %j", (width, height, edits, square) => {
  expect(cropSquare(width, height, { ...noEdits, ...edits })).toEqual(square);
});

// The expected colours are what Chromium's own canvas filter gives.
it.each([
  ["sepia", [202, 171, 128]],
  ["warm", [239, 135, 89]],
  ["cold", [80, 151, 202]],
  ["noir", [130, 130, 130]],
])("tones pixels with %s as the preview does", (filter, expected) => {
  const pixel = Uint8ClampedArray.of(200, 120, 60, 255);
  filterPixels(pixel, filterChain({ ...noEdits, filter, brightness: 1.1, saturate: 0.8 }));
  expect([...pixel]).toEqual([...expected, 255].map((value) => expect.closeTo(value, -1)));
});
