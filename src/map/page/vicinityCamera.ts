import { type Circle, circle, type Map as LeafletMap } from "leaflet";
import { paddedCentreOffset, startVicinityKm, vicinityCameraStep } from "../cameraMath";
import { beginFlight, reprojectPaths } from "../leaflet/camera";
import type { VicinityFilter } from "../mapAtoms";
import { kmToMeters, vicinityMeters } from "../vicinity";

const circleLook = {
  className: "map-vicinity-circle",
  color: "#0E9B8F",
  weight: 2,
  dashArray: "7 7",
  fillOpacity: 0.14,
  interactive: false,
};

const longestFrameMs = 48;

/** The vicinity's circle on one map, and the camera that keeps it framed while it changes. */
export function createVicinityCamera(map: LeafletMap) {
  let shape: Circle | null = null;
  let target: VicinityFilter | null = null;
  let cardOpen = false;
  let padBottom: number | undefined;
  let stopFlight: (() => void) | null = null;

  function viewAt(lat: number) {
    const { x, y } = map.getSize();
    return {
      lat,
      widthPx: x,
      heightPx: y,
      padTop: 72,
      padBottom: cardOpen ? Math.round(innerHeight * 0.38) : 48,
      padLeft: 28,
      padRight: 28,
      minZoom: map.getMinZoom(),
      maxZoom: Math.min(16, map.getMaxZoom()),
    };
  }

  function drawCircle({ lat, lng }: VicinityFilter, radius: number): Circle {
    shape ??= circle([lat, lng], { radius, ...circleLook }).addTo(map);
    return shape.setLatLng([lat, lng]).setRadius(radius);
  }

  function fly(start: VicinityFilter): void {
    const flight = beginFlight(map);
    const isStill = matchMedia("(prefers-reduced-motion: reduce)").matches;
    let zoom = map.getZoom();
    let km = startVicinityKm(zoom, start.km, viewAt(start.lat));
    let lastTime: number | undefined;

    function onFrame(time: number): void {
      if (!target) return;
      const view = viewAt(target.lat);
      const dtMs = lastTime === undefined ? 16 : Math.min(time - lastTime, longestFrameMs);
      lastTime = time;
      const step = vicinityCameraStep({
        ...view,
        visualZoom: zoom,
        visualKm: km,
        targetKm: target.km,
        padBottom: padBottom ?? view.padBottom,
        targetPadBottom: view.padBottom,
        dtMs: isStill ? 1_000_000 : dtMs,
      });
      ({ zoom, km, padBottom } = step);
      const { x, y } = paddedCentreOffset({ ...view, padBottom });
      const centre = map.project([target.lat, target.lng], zoom).subtract([x, y]);
      flight.moveTo(map.unproject(centre, zoom), zoom);
      reprojectPaths(map, drawCircle(target, kmToMeters(km)));
      if (step.settled) stop();
      else frame = requestAnimationFrame(onFrame);
    }

    /** Wherever the camera has got to, the circle takes the radius that the bar shows. */
    function stop(): void {
      cancelAnimationFrame(frame);
      map.off("movestart zoomstart", stop).off("unload", abandon);
      stopFlight = null;
      flight.end();
      if (target) drawCircle(target, vicinityMeters(target.km));
    }
    const abandon = () => {
      cancelAnimationFrame(frame);
      stopFlight = null;
    };

    let frame = requestAnimationFrame(onFrame);
    map.on("movestart zoomstart", stop).on("unload", abandon);
    stopFlight = stop;
  }

  return {
    show(vicinity: VicinityFilter | null): void {
      target = vicinity;
      if (!vicinity) {
        stopFlight?.();
        shape?.remove();
        shape = null;
      } else if (!stopFlight) drawCircle(vicinity, vicinityMeters(vicinity.km));
    },

    /** A running animation takes the new target. */
    animateTo(vicinity: VicinityFilter, options: { cardOpen: boolean }): void {
      target = vicinity;
      cardOpen = options.cardOpen;
      if (!stopFlight && map.getSize().y >= 2) fly(vicinity);
    },
  };
}
