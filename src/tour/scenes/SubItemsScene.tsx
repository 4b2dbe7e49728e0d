import { ChevronRight } from "lucide-react";
import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./SubItemsScene.css";

const subItems = [
  { emoji: "🍅", name: "Rajčata", qty: "4 ks" },
  { emoji: "🥒", name: "Okurka", qty: "1 ks" },
  { emoji: "🧀", name: "Balkánský sýr", qty: "200 g" },
];

const initial = { card: false, counter: false, open: false, shown: 0, ticked: 0 };
const beats: Beat<typeof initial>[] = [
  { ms: 700, card: true },
  { ms: 800, counter: true },
  { ms: 700, open: true },
  { ms: 550, shown: 1 },
  { ms: 450, shown: 2 },
  { ms: 450, shown: 3 },
  { ms: 700, ticked: 1 },
  { ms: 650, ticked: 2 },
  { ms: 650, ticked: 3 },
  { ms: 1800 },
];

export default function SubItemsScene({ active }: SceneProps) {
  const { card, counter, open, shown, ticked } = useSceneState(active, initial, beats);
  const allDone = ticked === subItems.length;
  return (
    <Scene className="sub-items-scene" data-open={open}>
      <Reveal on={card}>
        <Heading icon="🧺" name="Víkendový nákup" meta="Ostatní · podpoložky" />
      </Reveal>
      <Reveal on={card} className="scene-pane">
        <Row icon="🥗" name="Šopský salát" meta="složená položka" done={allDone}>
          <Reveal on={counter} className="sub-items-scene-counter">
            {ticked}/{subItems.length}
            <ChevronRight />
          </Reveal>
        </Row>
        <div className="sub-items-scene-rows">
          {subItems.slice(0, shown).map(({ emoji, name, qty }, position) => (
            <Row key={name} icon={emoji} name={name} done={position < ticked} enters>
              <small>{qty}</small>
            </Row>
          ))}
        </div>
      </Reveal>
      <Note on={allDone}>Rodič hotový · 3/3</Note>
    </Scene>
  );
}
