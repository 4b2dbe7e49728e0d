import { Clock } from "lucide-react";
import { cafe, Pin, SketchMap } from "./mapParts";
import { Heading, Reveal, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./PlaceBriefScene.css";

const initial = { pin: false, sheetPercent: 0, cards: false };
const beats: Beat<typeof initial>[] = [
  { ms: 450, pin: true },
  { ms: 900, sheetPercent: 34 },
  { ms: 1100, sheetPercent: 88, cards: true },
  { ms: 1400 },
];

export default function PlaceBriefScene({ active }: SceneProps) {
  const { pin, sheetPercent, cards } = useSceneState(active, initial, beats);
  return (
    <Scene aria-hidden>
      <SketchMap />
      {pin && (
        <Pin at={{ x: 47, y: 33 }} color={cafe.color} look="selected">
          {cafe.emoji}
        </Pin>
      )}
      <div className="brief-scene-sheet" style={{ height: `${sheetPercent}%` }}>
        <Heading name={cafe.name} meta={cafe.address} />
        <div className="brief-scene-symbols">
          <span className="scene-pill" data-on>
            ☕
          </span>
          <span className="scene-pill">🍽️</span>
          <span className="scene-pill">🧺</span>
          <span className="scene-round">
            <Clock />
          </span>
        </div>
        <Reveal on={cards} className="scene-pane">
          <b>O místě</b>
          {cafe.about}
        </Reveal>
        <Reveal on={cards} className="scene-pane">
          <b>Otevírací doba</b>
          Dnes 8:00–18:00
        </Reveal>
      </div>
    </Scene>
  );
}
