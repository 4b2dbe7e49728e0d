import type { Marker } from "leaflet";
import { useEffect, useEffectEvent, useState } from "react";
import type { Point } from "../../utils/geo";
import { createMarker, pinIcon, symbolPin } from "../leaflet/pins";
import { useLeafletMap } from "../leaflet/useLeafletMap";

interface PlaceFormMapProps extends Point {
  color: string;
  emoji: string;
  onMove: (lat: number, lng: number) => void;
}

/** A small map whose pin can be dragged. The position counts only when it opens. */
export default function PlaceFormMap({ lat, lng, color, emoji, onMove }: PlaceFormMapProps) {
  const [start] = useState({ lat, lng });
  const [marker, setMarker] = useState<Marker | null>(null);
  const { containerRef, map } = useLeafletMap({
    zoomControl: false,
    start: (created) => created.setView(start, 15),
  });

  const moved = useEffectEvent((point: Point) => onMove(point.lat, point.lng));
  useEffect(() => {
    if (!map) return;
    const created = createMarker(
      { ...symbolPin, ...start },
      { draggable: true, interactive: true, autoPan: true, autoPanPadding: [20, 20] },
    );
    setMarker(created.on("dragend", () => moved(created.getLatLng().wrap())).addTo(map));
    return () => void created.remove();
  }, [map, start]);

  useEffect(() => {
    marker?.setIcon(pinIcon({ ...symbolPin, content: emoji, color }));
  }, [marker, emoji, color]);

  return <div ref={containerRef} data-lenis-prevent />;
}
