import {
  circleMarker,
  divIcon,
  type Layer,
  type Map as LeafletMap,
  type MarkerOptions,
  marker,
} from "leaflet";
import { useEffect, useEffectEvent, useState } from "react";
import { unknownSymbolColor } from "../../catalogue/mapSymbols";
import { isPoint, type Point } from "../../utils/geo";
import { safeColor, textElement } from "./safeContent";

/** A marker as plain data. No text of it is ever read as HTML. */
export interface Pin extends Point {
  className: string;
  /** Width and height in px. */
  size: number;
  /** Anchors the pin at its bottom edge instead of its centre. */
  standing?: boolean;
  /** Text, which goes into a span, or a function that builds the content, with a key of its looks. */
  content?: string | { key: string; build: () => HTMLElement };
  /** Becomes the `--pin` property of the content. */
  color?: string | null;
  /** Also the accessible name. A pin without one takes no pointer events. */
  tooltip?: string;
  /** The accessible name, when the tooltip doesn't make one. */
  label?: string;
  zIndex?: number;
  /** Rendered as a vector circle in `color`, under all markers. */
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
  const html = typeof content === "string" ? textElement(content) : content.build();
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

/** Of more pins than this, only those near the view get an element. */
const cullAbove = 100;

const pinKeys = new WeakMap<Pin, string>();

/** Equal for pins that render alike. */
function keyOf(pin: Pin): string {
  let key = pinKeys.get(pin);
  if (!key) {
    const { lat, lng, className, size, color, tooltip, label, zIndex, content } = pin;
    const contentKey = typeof content === "object" ? content.key : content;
    key = JSON.stringify([lat, lng, className, size, color, tooltip, label, zIndex, contentKey]);
    pinKeys.set(pin, key);
  }
  return key;
}

/**
 * Renders the pins; memoize the array. An unchanged pin keeps its element, so that a sync or a zoom
 * takes away neither its focus nor a click in progress.
 */
export function usePins<P extends Pin>(
  map: LeafletMap | null,
  pins: readonly P[],
  onPick?: (pin: P) => void,
): void {
  const [layers] = useState(() => new Map<string, Layer>());
  const pick = useEffectEvent((key: string) => {
    const pin = pins.find((candidate) => keyOf(candidate) === key);
    if (pin) onPick?.(pin);
  });

  useEffect(() => {
    if (!map) return;
    return () => {
      for (const layer of layers.values()) layer.remove();
      layers.clear();
    };
  }, [map, layers]);

  useEffect(() => {
    if (!map) return;
    const culls = pins.length > cullAbove;
    /** The pins around the view, up to this part of its size beyond each edge. */
    const around = (part: number) => {
      const area = map.getBounds().pad(part);
      return pins.filter((pin) => isPoint(pin) && (!culls || area.contains([pin.lat, pin.lng])));
    };
    // A drag by touch ends when the element that it began on is removed, so a move only adds.
    const add = () => {
      for (const pin of around(0.1)) {
        const key = keyOf(pin);
        if (!layers.has(key)) layers.set(key, createLayer(pin, () => pick(key)).addTo(map));
      }
    };
    const render = () => {
      const kept = new Set(around(0.5).map(keyOf));
      for (const [key, layer] of layers) {
        if (kept.has(key)) continue;
        layer.remove();
        layers.delete(key);
      }
      add();
    };
    render();
    if (culls) map.on("move", add);
    map.on("moveend", render);
    return () => void map.off("move", add).off("moveend", render);
  }, [map, pins, layers]);
}
