/**
 * A place as [x, y], each from 0 to 1. On the map, x runs from west to east and y from north to
 * south, as in the numbers of its tiles. On the grid the same place is where it would be if every
 * line were straight.
 */
export type Point = readonly [number, number];

const fullCircle = 6.28;

/**
 * Where a place on the grid lies on the map. The shorter a wave, the lower it is, so that a street
 * bends as much as a highway.
 */
export function toMap([u, v]: Point): Point {
  let [x, y] = [u, v];
  for (let waves = 24; waves < 1e6; waves *= 3.7) {
    x += (0.024 / waves) * Math.sin(fullCircle * waves * (v + 0.3 * u) + waves);
    y += (0.024 / waves) * Math.sin(fullCircle * waves * (u - 0.4 * v) + 2 * waves);
  }
  return [x, y];
}

/** The opposite of `toMap`, by approximation. */
export function toGrid([x, y]: Point): Point {
  let [u, v] = [x, y];
  for (let round = 0; round < 40; round++) {
    const [atX, atY] = toMap([u, v]);
    u += x - atX;
    v += y - atY;
  }
  return [u, v];
}

/** How far a river strays from its line of the grid at `u`. Rivers wind more than roads. */
export function riverBend(u: number): number {
  let v = 0;
  for (let waves = 90; waves < 4e4; waves *= 2.9) {
    v += Math.sin(fullCircle * waves * u + waves) / waves;
  }
  return v / 20;
}

/** From 0 to 1, and always the same for the same numbers, so that tiles agree on what they share. */
export function chance(a: number, b: number, c: number): number {
  const n = Math.sin(a * 127.1 + b * 311.7 + c * 74.7) * 43758.5453;
  return n - Math.floor(n);
}
