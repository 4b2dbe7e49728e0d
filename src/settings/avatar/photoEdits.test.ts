import { expect, it } from "vitest";
import { cropSquare, noEdits } from "./photoEdits";

it.each([
  [1280, 720, {}, { left: 280, top: 0, side: 720 }],
  [720, 1280, {}, { left: 0, top: 280, side: 720 }],
  [720, 1280, { zoom: 2 }, { left: 180, top: 460, side: 360 }],
  [720, 1280, { dx: 28 }, { left: -72, top: 280, side: 720 }],
  [720, 720, { zoom: 2, dy: -28 }, { left: 180, top: 216, side: 360 }],
])("crops %i × %i with %j", (width, height, edits, square) => {
  expect(cropSquare(width, height, { ...noEdits, ...edits })).toEqual(square);
});
