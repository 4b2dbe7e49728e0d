/*
 * Moves a figure along a fixed city path, stopping at three discoveries and then starting over.
 * `pathPoint` turns an index into coordinates, and `useExplorerWalk` produces that index over time
 * from a step and the progress of the current leg.
 */
import { useEffect, useState } from "react";
import { distanceMeters, type Point } from "../../utils/geo";
import { prefersReducedMotion } from "./sceneBeats";

const pauseMs = 300;
const wholePathMs = 3000;
const shortestLegMs = 500;
const holdMs = 2200;
const lastIndex = 36;

const start: Point = { lat: 50.0814, lng: 14.4142 };
const corners: Point[] = [
  { lat: 50.0822, lng: 14.4191 },
  { lat: 50.0833, lng: 14.4217 },
  { lat: 50.0841, lng: 14.4234 },
  { lat: 50.0845, lng: 14.4228 },
];

/** The point of the walk at an index from 0 to 36, whole or not; whole ones lie 22 m apart. */
export function pathPoint(index: number): Point {
  // `rest` is the distance still to cover from `from`. Index 18 asks for 396 m; the first leg
  // takes about 361 of them, so the point lies some 35 m into the second.
  let [from, rest] = [start, index * 22];
  for (const to of corners) {
    const share = rest / distanceMeters(from, to);
    if (share <= 1) {
      return {
        lat: from.lat + (to.lat - from.lat) * share,
        lng: from.lng + (to.lng - from.lng) * share,
      };
    }
    rest -= distanceMeters(from, to);
    from = to;
  }
  // Reached only when the distance exceeds the whole path, which then ends at its last corner.
  return from;
}

export const walkPath = Array.from({ length: lastIndex + 1 }, (_, index) => pathPoint(index));

export const discoveries = [
  { index: 18, kind: "restaurace", name: "Bistro Na Rohu", time: "9:30" },
  { index: 32, kind: "kavarna", name: "Kavárna U Lípy", time: "11:15" },
  { index: lastIndex, kind: "pamatka", name: "Stará věž", time: "15:05" },
];

/** `step` counts the discovered places; `position` is the figure's index on the path. */
export function useExplorerWalk(running: boolean) {
  const [{ step, progress }, setWalk] = useState({ step: 0, progress: 0 });
  // Resets during render; the condition keeps this from looping.
  if (!running && (step || progress)) setWalk({ step: 0, progress: 0 });
  const from = discoveries[step - 1]?.index ?? 0;
  // After the last discovery there is no next one, so the figure stands still.
  const to = discoveries[step]?.index ?? from;

  useEffect(() => {
    if (!running) return;
    const atEnd = step === discoveries.length;
    // The legs of 18, 14 and 4 indices take 1500, 1167 and 500 ms; the last would be 333 without
    // the minimum.
    const legMs = Math.max(shortestLegMs, Math.round(((to - from) / lastIndex) * wholePathMs));
    let frame = 0;
    // Progress returns to 0 as the step grows, so the position doesn't jump: the old `to` is the
    // new `from`.
    const arrive = () => setWalk({ step: atEnd ? 0 : step + 1, progress: 0 });
    const walk = (since: number) => {
      const share = (performance.now() - since) / legMs;
      if (share >= 1) return arrive();
      setWalk({ step, progress: share });
      frame = requestAnimationFrame(() => walk(since));
    };
    const timer = setTimeout(
      () => (atEnd || prefersReducedMotion() ? arrive() : walk(performance.now())),
      atEnd ? holdMs : pauseMs,
    );
    // `progress` is left out of the dependencies, otherwise every frame would run this cleanup and
    // begin the pause again.
    return () => {
      clearTimeout(timer);
      cancelAnimationFrame(frame);
    };
  }, [running, step, from, to]);

  return { step, walking: progress > 0, position: from + (to - from) * progress };
}
