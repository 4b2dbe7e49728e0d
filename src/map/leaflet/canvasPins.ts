import {
  Canvas,
  CircleMarker,
  type Map as LeafletMap,
  type LeafletMouseEvent,
  layerGroup,
  tooltip,
} from "leaflet";
import { useCallback, useEffect, useMemo } from "react";
import { unknownSymbolColor } from "../../catalogue/mapSymbols";
import { placeSymbolEmoji } from "../../catalogue/placeSymbols";
import { isPoint, type MaybePoint, type Point } from "../../utils/geo";
import { isZooming } from "./camera";
import { textElement } from "./safeContent";

// Thousands of pins on one canvas. They take no events: taps and hovers are hit-tested.

const canvasPinThreshold = 40;
const pinWidth = 34;
const pinHeight = 40;
const tip = { x: 17, y: 39 };
const headAboveTip = 21.21;
const pinHitRadius = 17;

interface Pixel {
  x: number;
  y: number;
}

interface PaintedPlace extends MaybePoint {
  name?: string | null;
  symbol?: string | null;
}

/** Whether to paint the pins, or to give each an element. */
export function pinRenderPlan(points: readonly MaybePoint[], { catalog = false } = {}) {
  return catalog || points.filter(isPoint).length >= canvasPinThreshold ? "canvas" : "dom";
}

function drawCanvasPin(context: CanvasRenderingContext2D, emoji: string): void {
  const headY = tip.y - headAboveTip;
  const drop = new Path2D();
  drop.arc(tip.x, headY, 14, Math.PI / 4, (Math.PI * 3) / 4, true);
  drop.lineTo(tip.x, tip.y);
  drop.closePath();
  const shadow = { shadowColor: "rgba(15, 23, 42, 0.25)", shadowBlur: 3, shadowOffsetY: 1 };
  Object.assign(context, { fillStyle: unknownSymbolColor, ...shadow }).fill(drop);
  Object.assign(context, { shadowColor: "transparent", strokeStyle: "#fff", lineWidth: 2 });
  context.stroke(drop);
  Object.assign(context, { font: "18px sans-serif", textAlign: "center", textBaseline: "middle" });
  Object.assign(context, { fillStyle: "#fff" }).fillText(emoji, tip.x, headY + 1);
}

const pinImages = new Map<string, HTMLCanvasElement>();

function canvasPinImage(emoji: string): HTMLCanvasElement {
  const ratio = devicePixelRatio > 1 ? 2 : 1;
  const key = `${ratio}:${emoji}`;
  let image = pinImages.get(key);
  if (!image) {
    const size = { width: pinWidth * ratio, height: pinHeight * ratio };
    image = Object.assign(document.createElement("canvas"), size);
    const context = image.getContext("2d")!;
    context.scale(ratio, ratio);
    drawCanvasPin(context, emoji);
    pinImages.set(key, image);
  }
  return image;
}

/** Leaflet's canvas renderer has no public hook for painting, so this overrides its private one. */
class CanvasPin extends CircleMarker {
  declare _point: Pixel;
  declare _renderer: { _ctx?: CanvasRenderingContext2D; _drawing?: boolean };
  declare _empty: () => boolean;
  emoji = "📍";

  _updatePath(): void {
    const { _ctx, _drawing } = this._renderer;
    if (!_drawing || this._empty()) return;
    const { x, y } = this._point;
    _ctx?.drawImage(canvasPinImage(this.emoji), x - tip.x, y - tip.y, pinWidth, pinHeight);
  }
}

function addCanvasPins(map: LeafletMap, places: readonly (PaintedPlace & Point)[]): () => void {
  const pane = map.getPane("pinCanvas") ?? map.createPane("pinCanvas");
  const renderer = new Canvas({ padding: 0.5, pane: "pinCanvas" }).addTo(map);
  pane.lastElementChild?.classList.add("community-pin-canvas");
  // The radius only sets the area that is culled and repainted.
  const options = { renderer, radius: 40, interactive: false, stroke: false, fill: false };
  const pins = places.map((place) =>
    Object.assign(new CanvasPin([place.lat, place.lng], options), {
      emoji: placeSymbolEmoji(place),
    }),
  );
  const group = layerGroup(pins).addTo(map);
  return () => {
    group.remove();
    renderer.remove();
  };
}

/** The last painted pin lies on top, so it is tested first. */
export function hitTestPins<P>(points: readonly P[], at: Pixel, project: (point: P) => Pixel) {
  const isHit = (point: P) => {
    const { x, y } = project(point);
    return (x - at.x) ** 2 + (y - headAboveTip - at.y) ** 2 <= pinHitRadius ** 2;
  };
  return points.findLast(isHit) ?? null;
}

type HitTest<Place> = (containerPoint: Pixel) => (Place & Point) | null;

function attachPinTooltip(map: LeafletMap, hitTest: HitTest<PaintedPlace>): () => void {
  const label = tooltip({ direction: "top", offset: [0, -41], opacity: 0.95 });
  const hide = () => label.remove();
  function onMouseMove({ containerPoint, originalEvent }: LeafletMouseEvent): void {
    const hit = originalEvent.buttons || isZooming(map) ? null : hitTest(containerPoint);
    if (!hit) hide();
    else
      label
        .setLatLng([hit.lat, hit.lng])
        .setContent(textElement(hit.name || "Místo"))
        .addTo(map);
  }
  map.on("mousemove", onMouseMove).on("mouseout zoomstart", hide);
  return () => {
    map.off("mousemove", onMouseMove).off("mouseout zoomstart", hide);
    hide();
  };
}

/** Paints the places (memoize them), with a tooltip on hover. Returns the hit test for map taps. */
export function useCanvasPins<Place extends PaintedPlace>(
  map: LeafletMap | null,
  places: readonly Place[],
): HitTest<Place> {
  // Projected once, at zoom 0; any other view is a scale and a shift of that.
  const projected = useMemo(
    () =>
      places
        .filter(isPoint)
        .flatMap((place) => (map ? { place, pixel: map.project([place.lat, place.lng], 0) } : [])),
    [map, places],
  );

  const hitTest = useCallback<HitTest<Place>>(
    (at) => {
      if (!map) return null;
      const scale = map.getZoomScale(map.getZoom(), 0);
      const corner = map.getPixelBounds().getTopLeft();
      const hit = hitTestPins(projected, at, ({ pixel }) => ({
        x: pixel.x * scale - corner.x,
        y: pixel.y * scale - corner.y,
      }));
      return hit?.place ?? null;
    },
    [map, projected],
  );

  useEffect(() => {
    if (!map || !projected.length) return;
    const removePins = addCanvasPins(
      map,
      projected.map(({ place }) => place),
    );
    const detachTooltip = attachPinTooltip(map, hitTest);
    return () => {
      detachTooltip();
      removePins();
    };
  }, [map, projected, hitTest]);

  return hitTest;
}
