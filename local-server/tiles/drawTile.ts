import { chance, type Point, riverBend } from "./grid.ts";
import { multiplesNear, pathOf, type Tile, tileAt } from "./tile.ts";

const colors = {
  countryside: "#f2efe8",
  town: "#e8e3d9",
  wood: "#dcebd2",
  park: "#cfe6c4",
  water: "#b5d8ee",
  road: "#fff",
  /** Sets the roads of a town off from its blocks. */
  verge: "#f2efe8",
  mainRoad: "#f7d58a",
  mainRoadEdge: "#fff",
};

/** The zooms from which the map shows a town, and its streets from close by. */
const townZoom = 13;
const closeZoom = 15;

/** In pixels. */
const roadWidths = {
  countryside: { lanes: 1.5, streets: 2.5, mainRoads: 4 },
  town: { lanes: 3, streets: 5, mainRoads: 8 },
  close: { lanes: 5, streets: 8, mainRoads: 11 },
};
const mainRoadEdgeWidth = 1.5;

const riverWidth = (zoom: number) => Math.max(1.5, 90 * 2 ** (zoom - 16));

/** Round areas, strewn over the cells of a grid. */
interface Patches {
  color: string;
  /** Sets their size: a cell is as large as a tile of this zoom. */
  cellZoom: number;
  /** How many of the cells have one, from 0 to 1. */
  share: number;
}

const woods = [6, 8, 10, 12].map((cellZoom) => ({ color: colors.wood, cellZoom, share: 0.25 }));
const parks = [14, 16].map((cellZoom) => ({ color: colors.park, cellZoom, share: 0.13 }));
const lakes = [
  { color: colors.water, cellZoom: 9, share: 0.03 },
  { color: colors.water, cellZoom: 12, share: 0.05 },
];

/** An SVG of an invented map, which goes on in the tiles around it and in the zooms above and below. */
export function drawTile(zoom: number, x: number, y: number): string {
  const tile = tileAt(zoom, x, y);
  const patches = (kinds: Patches[]) => kinds.map((kind) => drawPatches(tile, kind));
  const { lanes, streets, mainRoads } = drawRoads(tile);
  // Later layers cover earlier ones.
  const layers = [
    ...patches(woods),
    lanes,
    ...patches(parks),
    ...patches(lakes),
    drawRivers(tile),
    streets,
    mainRoads,
  ];
  const ground = zoom < townZoom ? colors.countryside : colors.town;
  return `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256"><path fill="${ground}" d="M0 0h256v256H0z"/><g fill="none" stroke-linecap="round" stroke-linejoin="round">${layers.join("")}</g></svg>`;
}

const line = (color: string, width: number, path: string) =>
  path && `<path stroke="${color}" stroke-width="${+width.toFixed(1)}" d="${path}"/>`;

/** Each patch is a short path with a very wide line. */
function drawPatches(tile: Tile, { color, cellZoom, share }: Patches): string {
  // They would be specks.
  if (tile.zoom < cellZoom - 2) return "";
  const cell = 2 ** -cellZoom;
  const width = (110 * cell) / tile.size;
  const paths = multiplesNear(tile, 0, cell).flatMap((column) =>
    multiplesNear(tile, 1, cell).map((row) => {
      if (chance(column, row, cellZoom) >= share) return "";
      const near = (at: number, seed: number) =>
        (at + 0.3 + 0.4 * chance(column, row, seed)) * cell;
      const points = [1, 2, 3].map((seed): Point => [near(column, seed), near(row, seed + 3)]);
      return pathOf(tile, points, { margin: width });
    }),
  );
  return line(color, width, paths.join(""));
}

/** Rivers run from west to east. */
function drawRivers(tile: Tile): string {
  const spacing = 1 / 512;
  const width = riverWidth(tile.zoom);
  const step = tile.size / 8;
  // From far away only the large ones are shown.
  const shownEvery = tile.zoom > 8 ? 1 : tile.zoom > 4 ? 16 : 64;
  const paths = multiplesNear(tile, 1, spacing).map((river) => {
    if (river % shownEvery !== 14 % shownEvery) return "";
    const points = multiplesNear(tile, 0, step).map((n): Point => {
      const u = n * step;
      return [u, (river + 0.96) * spacing + riverBend(u)];
    });
    return pathOf(tile, points, { margin: 24 + width / 2 });
  });
  return line(colors.water, width, paths.join(""));
}

/**
 * Roads are the lines of the grid. Every other line also belongs to the next coarser grid, and so on:
 * the coarsest grid of a line makes it a lane, a street or a main road.
 */
function drawRoads(tile: Tile) {
  const { zoom, size } = tile;
  const isTown = zoom >= townZoom;
  const spacing = 2 ** -Math.min(19, zoom + (isTown ? 2 : 1));
  const step = Math.min(spacing, size / 4);
  const paths = { lanes: "", streets: "", mainRoads: "" };

  for (const isRow of [true, false]) {
    const [along, across] = isRow ? ([0, 1] as const) : ([1, 0] as const);
    for (const number of multiplesNear(tile, across, spacing)) {
      const at = number * spacing;
      let cell = spacing;
      while (at % (2 * cell) === 0 && cell < 1 / 16) cell *= 2;
      const kind = cell > size ? "mainRoads" : cell === size ? "streets" : "lanes";
      const gaps = kind === "mainRoads" ? 0 : isTown ? 0.2 : 0.4;
      const points = multiplesNear(tile, along, step).map(
        (n): Point => (isRow ? [n * step, at] : [at, n * step]),
      );
      // A gap reaches from one crossing to the next.
      const isGap = (from: Point) =>
        chance(Math.floor(from[along] / cell), at / cell, +isRow) < gaps;
      paths[kind] += pathOf(tile, points, { isGap });
    }
  }

  const view = zoom < townZoom ? "countryside" : zoom < closeZoom ? "town" : "close";
  const { lanes, streets, mainRoads } = roadWidths[view];
  const smallRoads = (width: number, path: string) =>
    (isTown ? line(colors.verge, 2 * width, path) : "") + line(colors.road, width, path);
  return {
    lanes: smallRoads(lanes, paths.lanes),
    streets: smallRoads(streets, paths.streets),
    mainRoads:
      line(colors.mainRoadEdge, mainRoads + 2 * mainRoadEdgeWidth, paths.mainRoads) +
      line(colors.mainRoad, mainRoads, paths.mainRoads),
  };
}
