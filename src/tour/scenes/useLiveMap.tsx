import type { Map as LeafletMap } from "leaflet";
import { useEffect, useState } from "react";
import { useLeafletMap } from "../../map/leaflet/useLeafletMap";
import { useMapyConfig } from "../../map/useMapyConfig";
import type { Point } from "../../utils/geo";
import { type MapPosition, SketchMap } from "./mapParts";
import "./useLiveMap.css";

export type Projector = (point: Point) => MapPosition;

/**
 * A map with real tiles that takes no input, and a projector for what the scene lays over it.
 * Render `liveMap` beside the scene's canvas: scaled tiles would blur. `fitView` must be stable.
 */
export function useLiveMap(armed: boolean, fitView: (map: LeafletMap) => void) {
  const config = useMapyConfig();
  const { containerRef, map } = useLeafletMap({
    config,
    ready: armed && config !== null,
    zoomControl: false,
    start(created) {
      created.options.zoomSnap = 0;
      if (hasSize(created)) fitView(created);
      else created.fitWorld();
    },
  });

  const [project, setProject] = useState<Projector | null>(null);
  useEffect(() => {
    if (!map) return;
    const refit = () => {
      if (!hasSize(map)) return;
      fitView(map);
      setProject(() => projectorOf(map));
    };
    refit();
    map.on("resize", refit);
    return () => {
      map.off("resize", refit);
      setProject(null);
    };
  }, [map, fitView]);

  const liveMap = (
    <div className="scene-live-map" inert>
      {/* Shows wherever no tile arrives. */}
      <SketchMap />
      <div ref={containerRef} />
    </div>
  );
  return { liveMap, project };
}

function hasSize(map: LeafletMap): boolean {
  const { x, y } = map.getSize();
  return x > 0 && y > 0;
}

function projectorOf(map: LeafletMap): Projector {
  const { x: width, y: height } = map.getSize();
  const zoom = map.getZoom();
  const corner = map.project(map.getBounds().getNorthWest(), zoom);
  return (point) => {
    const { x, y } = map.project(point, zoom).subtract(corner);
    return { x: (x / width) * 100, y: (y / height) * 100 };
  };
}
