import { type Point, toGrid, toMap } from "./grid.ts";

/** The width and height of a tile in pixels. */
const pixels = 256;

export interface Tile {
  zoom: number;
  x: number;
  y: number;
  /** Its width on the map, which is 1 wide. */
  size: number;
  /** Its middle, on the grid. */
  middle: Point;
}

export function tileAt(zoom: number, x: number, y: number): Tile {
  const size = 2 ** -zoom;
  return { zoom, x, y, size, middle: toGrid([(x + 0.5) * size, (y + 0.5) * size]) };
}

/** The whole numbers n for which n * spacing is on the tile or close to it, along one of its axes. */
export function multiplesNear({ size, middle }: Tile, axis: 0 | 1, spacing: number): number[] {
  // The bent tile reaches farther on the grid than half its size.
  const first = Math.floor((middle[axis] - 0.85 * size) / spacing);
  const count = Math.ceil((1.7 * size) / spacing) + 2;
  return Array.from({ length: count }, (_, n) => first + n);
}

interface PathOptions {
  /** How many pixels off the tile a point still matters: half the width of the line, at least. */
  margin?: number;
  /** Whether the line pauses from this point of the grid to the next. */
  isGap?: (from: Point) => boolean;
}

/** The SVG path that joins points of the grid, as far as it runs on the tile. */
export function pathOf(tile: Tile, points: Point[], options: PathOptions = {}): string {
  const { margin = 24, isGap = () => false } = options;
  const isNear = (pixel: Point) =>
    pixel.every((at) => Math.abs(at - pixels / 2) < pixels / 2 + margin);

  let path = "";
  let isPenDown = false;
  let last: { point: Point; pixel: Point } | undefined;
  for (const point of points) {
    const [x, y] = toMap(point);
    const pixel: Point = [
      Math.round((x / tile.size - tile.x) * pixels),
      Math.round((y / tile.size - tile.y) * pixels),
    ];
    const isDrawn = !!last && (isNear(last.pixel) || isNear(pixel)) && !isGap(last.point);
    if (last && isDrawn) {
      if (!isPenDown) path += `M${last.pixel}`;
      path += `l${pixel[0] - last.pixel[0]},${pixel[1] - last.pixel[1]}`;
    }
    isPenDown = isDrawn;
    last = { point, pixel };
  }
  return path.replaceAll(",-", "-");
}
