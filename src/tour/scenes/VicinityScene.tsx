/*
 * Plays a looping demo of a map search around one spot: pins drop in, a circle grows, and the
 * places outside it disappear. The merged state from `useSceneState` drives the pins, the circle
 * and the panel alike. The panel's texts are written by hand in the beats, so they must be kept in
 * step with the `ring` numbers in `places`.
 */
import { CircleDotDashed } from "lucide-react";
import { cafe, castle, Pin, placedAt, SketchMap } from "./mapParts";
import { Reveal, Scene, Tabs } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./VicinityScene.css";

/**
 * The café's `at` must be this very object, since the selected pin is found by identity; an equal
 * copy would lose the look.
 */
const centre = { x: 48, y: 46 };
/** `ring` counts outwards: near, middle, far. */
const places = [
  { ...cafe, name: "Kavárna", at: centre, ring: 1 },
  { emoji: "🧺", color: "#0e9b8f", name: "Obchod", at: { x: 62, y: 58 }, ring: 1 },
  { emoji: "🌳", color: "#e07b39", name: "Park", at: { x: 30, y: 34 }, ring: 2 },
  { ...castle, name: "Hrad", at: { x: 78, y: 22 }, ring: 3 },
];

/**
 * The panel is hidden while `ring` is 0, so its first texts can stand here already.
 */
const initial = {
  pins: 0,
  button: false,
  ring: 0,
  radius: "2 km",
  count: "2 místa",
  slider: 18,
  filter: false,
};
/**
 * At ring 2 the circle is 2 × 34 = 68% wide. The filter comes one beat later and drops the castle
 * in ring 3, leaving the three places that `count` announces.
 */
const beats: Beat<typeof initial>[] = [
  { ms: 450, pins: 1 },
  { ms: 350, pins: 2 },
  { ms: 350, pins: 3 },
  { ms: 350, pins: 4 },
  { ms: 700, button: true },
  { ms: 800, ring: 1 },
  { ms: 900, ring: 2, radius: "8 km", count: "3 místa", slider: 52 },
  { ms: 900, filter: true },
  { ms: 1800 },
];

export default function VicinityScene({ active }: SceneProps) {
  const state = useSceneState(active, initial, beats);
  const { pins, button, ring, radius, count, slider, filter } = state;
  const shown = places.slice(0, pins).filter((place) => !filter || place.ring <= ring);
  return (
    <Scene className="vicinity-scene" aria-hidden>
      <SketchMap />
      <div className="vicinity-scene-area">
        <i style={{ ...placedAt(centre), width: `${ring * 34}%`, opacity: ring ? 1 : 0 }} />
        {shown.map(({ emoji, name, color, at }) => (
          <Pin
            key={name}
            at={at}
            name={name}
            color={color}
            look={button && at === centre ? "selected" : undefined}
          >
            {emoji}
          </Pin>
        ))}
      </div>
      <div className="scene-plate vicinity-scene-tabs">
        <Tabs tabs={["Seznam", "Mapa"]} current={filter ? "Mapa" : undefined} />
      </div>
      <Reveal on={button} className="scene-plate scene-round vicinity-scene-button">
        <CircleDotDashed />
      </Reveal>
      <Reveal on={ring > 0} className="scene-plate vicinity-scene-panel">
        <b>{radius}</b>
        <span className="scene-slider" style={{ "--value": `${slider}%` }}>
          <i />
        </span>
        <span className="scene-pill" data-on={filter}>
          {count}
        </span>
      </Reveal>
    </Scene>
  );
}
