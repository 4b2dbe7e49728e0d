import {
  divIcon,
  type Map as LeafletMap,
  marker,
  type Polyline,
  polyline,
  type Renderer,
  svg,
  type ZoomAnimEvent,
} from "leaflet";
import { useEffect, useEffectEvent, useState } from "react";
import type { LatLngPair } from "../../state/types";
import { safeColor, textElement } from "../leaflet/safeContent";
import { type ErasedPieces, fontSizeAt, strokeWidthAt } from "./geometry";
import type { StrokeOp, TextOp } from "./replay";

// Their stacking levels are in MapDrawingOverlay.css.
const strokePane = "drawingPane";
const textPane = "drawingTextPane";

export const inkColor = (color: string) => safeColor(color, "#212121");

/** Calls back with the zoom that the map is at or heading for. Returns the unsubscribe function. */
function followZoom(map: LeafletMap, listener: (zoom: number) => void): () => void {
  const zoom = () => listener(map.getZoom());
  const events = { zoom, zoomend: zoom, zoomanim: (event: ZoomAnimEvent) => listener(event.zoom) };
  map.on(events);
  return () => map.off(events);
}

/** Creates the panes, and the renderer of all strokes. */
export function useDrawingRenderer(map: LeafletMap): Renderer {
  const [renderer] = useState(() => svg({ pane: strokePane, padding: 0.5 }));
  useEffect(() => {
    for (const pane of [strokePane, textPane]) if (!map.getPane(pane)) map.createPane(pane);
    renderer.addTo(map);
    return () => void renderer.remove();
  }, [map, renderer]);
  return renderer;
}

interface DrawnStroke {
  stroke: StrokeOp;
  points: LatLngPair[] | LatLngPair[][];
  line: Polyline;
}

/** Touches only the lines that changed: the eraser and the history slider update every frame. */
export function useStrokeLayer(
  map: LeafletMap,
  renderer: Renderer,
  strokes: readonly StrokeOp[],
  preview: ErasedPieces | null,
): void {
  const [drawn] = useState(() => new Map<string, DrawnStroke>());

  useEffect(() => {
    const gone = new Map(drawn);
    let isCovered = false;
    for (const stroke of strokes) {
      const points = preview?.get(stroke.id) ?? stroke.pts;
      const known = drawn.get(stroke.id);
      gone.delete(stroke.id);
      if (known) {
        if (known.points !== points) known.line.setLatLngs(points);
        known.points = points;
        // A new line is added on top, also when it belongs under this one.
        if (isCovered) known.line.bringToFront();
        continue;
      }
      const line = polyline(points, {
        renderer,
        color: inkColor(stroke.color),
        weight: strokeWidthAt(stroke, map.getZoom()),
        interactive: false,
        smoothFactor: 0.5,
      });
      drawn.set(stroke.id, { stroke, points, line: line.addTo(map) });
      isCovered = true;
    }
    for (const [id, { line }] of gone) {
      line.remove();
      drawn.delete(id);
    }
  }, [map, renderer, drawn, strokes, preview]);

  useEffect(() => {
    // Until a zoom ends, the renderer magnifies what it painted at the last one.
    let paintedZoom = map.getZoom();
    const onZoomEnd = () => {
      paintedZoom = map.getZoom();
    };
    map.on("zoomend", onZoomEnd);
    const unfollow = followZoom(map, (zoom) => {
      for (const { stroke, line } of drawn.values()) {
        line.setStyle({ weight: strokeWidthAt(stroke, zoom) / 2 ** (zoom - paintedZoom) });
      }
    });
    return () => {
      unfollow();
      map.off("zoomend", onZoomEnd);
      for (const { line } of drawn.values()) line.remove();
      drawn.clear();
    };
  }, [map, drawn]);
}

/** Texts take taps only while there is an `onTap`. */
export function useTextLayer(
  map: LeafletMap,
  texts: readonly TextOp[],
  editedId: string | undefined,
  onTap: ((text: TextOp) => void) | null,
): void {
  const tap = useEffectEvent((text: TextOp) => onTap?.(text));
  const interactive = onTap !== null;

  useEffect(() => {
    const drawn = texts
      .filter(({ tid }) => tid !== editedId)
      .map((text) => {
        const html = textElement(text.text, "drawing-text");
        html.style.color = inkColor(text.color);
        html.style.rotate = `${text.rot}deg`;
        const icon = divIcon({ html, className: "", iconSize: [0, 0] });
        const options = { icon, pane: textPane, keyboard: false, interactive };
        return { text, html, pin: marker(text, options).on("click", () => tap(text)) };
      });
    const resize = (zoom: number) => {
      for (const { text, html } of drawn) html.style.fontSize = `${fontSizeAt(text, zoom)}px`;
    };
    resize(map.getZoom());
    for (const { pin } of drawn) pin.addTo(map);
    const unfollow = followZoom(map, resize);
    return () => {
      unfollow();
      for (const { pin } of drawn) pin.remove();
    };
  }, [map, texts, editedId, interactive]);
}
