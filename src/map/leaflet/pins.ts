import {
  circleMarker,
  divIcon,
  type Layer,
  type Map as LeafletMap,
  type MarkerOptions,
  marker,
} from "leaflet";
import { useEffect, useEffectEvent } from "react";
import { unknownSymbolColor } from "../../catalogue/mapSymbols";
import { isPoint, type Point } from "../../utils/geo";
import { safeColor, textElement } from "./safeContent";

/** A marker as plain data. No text of it is ever read as HTML. */
export interface Pin extends Point {
  className: string;
  /** Width and height in px. */
  size: number;
  /** Whether the pin stands on its point; otherwise it is centred on it. */
  standing?: boolean;
  /** Text, which goes into a span, or a function that builds the content. */
  content?: string | (() => HTMLElement);
  /** Becomes the `--pin` property of the content. */
  color?: string | null;
  /** Also the accessible name. A pin without one takes no pointer events. */
  tooltip?: string;
  /** The accessible name, when the tooltip doesn't make one. */
  label?: string;
  zIndex?: number;
  /** Drawn as a vector circle in `color`, under all markers. */
  dot?: boolean;
}

/** Spread these into a pin: `{ ...symbolPin, lat, lng, content: "☕", color, tooltip }`. */
export const symbolPin = { className: "map-mark-pin", size: 30, standing: true };
export const resultPin = { className: "map-poi-pin", size: 32 };
export const ownPositionPin = { className: "map-me-pin", size: 22, zIndex: 600 };
export const selectionPin = { className: "map-pick-pin", size: 44, standing: true, zIndex: 1000 };

export function pinIcon({
  className,
  size,
  standing,
  content = "",
  color,
}: Omit<Pin, keyof Point>) {
  const html = typeof content === "string" ? textElement(content) : content();
  if (color) html.style.setProperty("--pin", safeColor(color, unknownSymbolColor));
  const iconAnchor: [number, number] = [size / 2, standing ? size : size / 2];
  return divIcon({ className, html, iconSize: [size, size], iconAnchor });
}

export function createMarker(pin: Pin, options: MarkerOptions = {}) {
  const interactive = pin.tooltip !== undefined;
  const created = marker([pin.lat, pin.lng], {
    icon: pinIcon(pin),
    zIndexOffset: pin.zIndex ?? 0,
    interactive,
    keyboard: interactive,
    ...options,
  });
  const label = pin.label ?? pin.tooltip;
  if (label) created.on("add", () => created.getElement()?.setAttribute("aria-label", label));
  return created;
}

function createDot({ lat, lng, size, color, className }: Pin) {
  return circleMarker([lat, lng], {
    className,
    radius: size / 2,
    color: safeColor(color, "#0E9B8F"),
    weight: 2,
    fillOpacity: 0.85,
    bubblingMouseEvents: false,
  });
}

function createLayer(pin: Pin, onPick: () => void): Layer {
  const layer: Layer = pin.dot ? createDot(pin) : createMarker(pin);
  const { tooltip, size, standing } = pin;
  if (tooltip) {
    const offset: [number, number] = [0, standing ? -size : 2 - size / 2];
    layer.bindTooltip(() => textElement(tooltip), { direction: "top", offset });
  }
  return layer.on("click", onPick).on("keydown", ({ originalEvent }) => {
    if (originalEvent.key !== "Enter" && originalEvent.key !== " ") return;
    originalEvent.preventDefault();
    onPick();
  });
}

/** Of more pins than this, only those in and around the view get an element. */
const cullAbove = 100;

/** Draws the pins, anew whenever the array is another: memoize it. `onPick` may change freely. */
export function usePins<P extends Pin>(
  map: LeafletMap | null,
  pins: readonly P[],
  onPick?: (pin: P) => void,
): void {
  const pick = useEffectEvent((pin: P) => onPick?.(pin));
  useEffect(() => {
    if (!map || !pins.length) return;
    const drawn = new Map<P, Layer>();
    const draw = () => {
      const view = pins.length > cullAbove ? map.getBounds().pad(0.25) : null;
      for (const pin of pins) {
        if (!isPoint(pin)) continue;
        if (view && !view.contains([pin.lat, pin.lng])) {
          drawn.get(pin)?.remove();
          drawn.delete(pin);
        } else if (!drawn.has(pin)) drawn.set(pin, createLayer(pin, () => pick(pin)).addTo(map));
      }
    };
    draw();
    map.on("moveend", draw);
    return () => {
      map.off("moveend", draw);
      for (const layer of drawn.values()) layer.remove();
    };
  }, [map, pins]);
}
