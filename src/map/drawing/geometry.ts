import { type Bounds, bounds, CRS, LineUtil, latLng, type Point } from "leaflet";
import type { LatLngPair, MapDrawingEdit } from "../../state/types";
import type { StrokeOp } from "./replay";

const simplifyTolerance = 0.8;
/** In px beyond the edge of a stroke. */
const eraserReach = 14;

export const roundCoordinate = (degrees: number) => Math.round(degrees * 1e6) / 1e6;

export const fontSizeAt = ({ size, z0 }: { size: number; z0: number }, zoom: number) =>
  size * 2 ** (zoom - z0);

/** Thinner when zoomed out, but never wider than drawn. */
export const strokeWidthAt = ({ w, z0 }: StrokeOp, zoom: number) =>
  Math.min(w, w * 2 ** (zoom - z0));

export const toPixels = (point: LatLngPair, zoom: number) =>
  CRS.EPSG3857.latLngToPoint(latLng(point), zoom);

/** A line as it is stored. A single point is doubled, so that a tap leaves a dot. */
export function storedLine(pixels: Point[], zoom: number): LatLngPair[] {
  const kept = pixels.length > 2 ? LineUtil.simplify(pixels, simplifyTolerance) : pixels;
  const line = kept.map((pixel): LatLngPair => {
    const { lat, lng } = CRS.EPSG3857.pointToLatLng(pixel, zoom);
    return [roundCoordinate(lat), roundCoordinate(lng)];
  });
  return line.length === 1 ? [...line, ...line] : line;
}

/** Points close enough for the eraser to cut anywhere, and about 4000 at most. */
function resampleStroke(pixels: Point[]): Point[] {
  const segments = pixels.slice(1).map((to, index) => {
    const from = pixels[index] ?? to;
    return { from, to, length: from.distanceTo(to) };
  });
  const step = Math.max(2, segments.reduce((sum, { length }) => sum + length, 0) / 4000);
  const samples = segments.flatMap(({ from, to, length }) => {
    const parts = Math.max(1, Math.ceil(length / step));
    const part = to.subtract(from).divideBy(parts);
    return Array.from({ length: parts }, (_, index) => from.add(part.multiplyBy(index + 1)));
  });
  return [...pixels.slice(0, 1), ...samples];
}

/** The runs of points, each cut where `isCut` holds. A lone point is no line. */
function cutRuns(runs: Point[][], isCut: (sample: Point) => boolean): Point[][] {
  return runs.flatMap((run) => {
    const pieces: Point[][] = [[]];
    for (const sample of run) {
      if (isCut(sample)) pieces.push([]);
      else pieces.at(-1)?.push(sample);
    }
    return pieces.filter((piece) => piece.length >= 2);
  });
}

/** What is left of each stroke that the eraser has touched, by stroke id. */
export type ErasedPieces = ReadonlyMap<string, LatLngPair[][]>;

interface EraserTarget {
  id: string;
  pixels: Point[];
  reach: number;
  box: Bounds;
  /** The samples that are left; made when the eraser first comes near. */
  runs?: Point[][];
}

/** One gesture of the eraser, in the pixels of `zoom`. */
export function startErasing(strokes: readonly StrokeOp[], zoom: number) {
  const targets = strokes.map((stroke): EraserTarget => {
    const pixels = stroke.pts.map((point) => toPixels(point, zoom));
    const reach = eraserReach + strokeWidthAt(stroke, zoom) / 2;
    const box = bounds(pixels);
    box.extend(box.getTopLeft().subtract([reach, reach]));
    box.extend(box.getBottomRight().add([reach, reach]));
    return { id: stroke.id, pixels, reach, box };
  });
  const left = new Map<string, LatLngPair[][]>();

  return {
    /** The new preview, or null when nothing more was cut. */
    cut(from: Point, to: Point): ErasedPieces | null {
      const swept = bounds(from, to);
      let changed = false;
      for (const target of targets) {
        if (!target.box.intersects(swept)) continue;
        target.runs ??= [resampleStroke(target.pixels)];
        const isCut = (sample: Point) =>
          LineUtil.pointToSegmentDistance(sample, from, to) <= target.reach;
        if (!target.runs.some((run) => run.some(isCut))) continue;
        target.runs = cutRuns(target.runs, isCut);
        left.set(
          target.id,
          target.runs.map((run) => storedLine(run, zoom)),
        );
        changed = true;
      }
      return changed ? new Map(left) : null;
    },
    edits: () =>
      [...left].map(
        ([target, parts]): MapDrawingEdit =>
          parts.length ? { kind: "split", target, parts } : { kind: "erase", target },
      ),
  };
}
