import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./CountdownScene.css";

const item = "Půlmaraton";
const units = ["Dny", "Hodiny", "Minuty", "Vteřiny"];
const sizes = [
  [1, 1],
  [2, 1],
  [2, 2],
] as const;

const initial = {
  detail: false,
  box: false,
  switched: false,
  unitChips: false,
  sizeChips: false,
  home: false,
  days: 197,
};
const beats: Beat<typeof initial>[] = [
  { ms: 550, detail: true },
  { ms: 650, box: true },
  { ms: 550, switched: true },
  { ms: 700, unitChips: true },
  { ms: 800, sizeChips: true },
  { ms: 900, home: true },
  { ms: 650, days: 196 },
  { ms: 650 },
  { ms: 2000 },
];

export default function CountdownScene({ active }: SceneProps) {
  const state = useSceneState(active, initial, beats);
  const { home, days, switched } = state;
  return (
    <Scene className="countdown-scene">
      {home ? <Home days={days} /> : <Detail {...state} />}
      <Note on={switched}>{home ? "🏠 Widget na Domů" : "⏱️ Detail položky · termín"}</Note>
    </Scene>
  );
}

function Detail({ detail, box, switched, unitChips, sizeChips }: typeof initial) {
  return (
    <>
      <Reveal on={detail} className="scene-pane">
        <Row icon="🏃" name={item} meta="so 18. 10. · 14:00" />
      </Reveal>
      <Reveal on={detail} className="countdown-scene-label">
        Odpočítávání
      </Reveal>
      <Reveal on={box} className="scene-pane">
        <Row name="Widget na Domů" meta="Průhledná karta se zbývajícím časem">
          <span className="countdown-scene-switch" data-on={switched} />
        </Row>
        <Reveal on={unitChips} className="countdown-scene-chips">
          {units.map((unit, position) => (
            <span key={unit} className="scene-pill" data-on={position === 0}>
              {unit}
            </span>
          ))}
        </Reveal>
        <Reveal on={sizeChips} className="countdown-scene-chips">
          <small>Velikost</small>
          {sizes.map(([columns, rows], position) => (
            <span key={`${columns}×${rows}`} className="scene-pill" data-on={position === 0}>
              <i style={{ width: columns * 6, height: rows * 6 }} />
              {columns}×{rows}
            </span>
          ))}
        </Reveal>
      </Reveal>
    </>
  );
}

function Home({ days }: { days: number }) {
  return (
    <>
      <Heading name="Domů" meta="widgety odpočítávání" />
      <div className="countdown-scene-tiles">
        <div className="scene-pane scene-enter">
          <b key={days} className="scene-pop">
            {days} dní
          </b>
          <small>Do: {item}</small>
        </div>
        <div className="scene-pane scene-enter">
          <b>12 dní</b>
          <small>Do: dovolené</small>
        </div>
      </div>
    </>
  );
}
