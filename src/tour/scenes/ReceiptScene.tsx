import { Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./ReceiptScene.css";

const lines = [
  { raw: "MLEKO 1L", emoji: "🥛", name: "Mléko", hellers: 2490 },
  { raw: "CHLEB KM.", emoji: "🍞", name: "Chléb", hellers: 3990 },
  { raw: "MASLO 250G", emoji: "🧈", name: "Máslo", hellers: 5490 },
];

const price = (hellers: number) => (hellers / 100).toFixed(2).replace(".", ",");
const total = price(lines.reduce((sum, { hellers }) => sum + hellers, 0));

const initial = { scanning: false, parsed: 0, read: false };
const beats: Beat<typeof initial>[] = [
  { ms: 600, scanning: true },
  { ms: 900, parsed: 1 },
  { ms: 500, parsed: 2 },
  { ms: 500, parsed: 3 },
  { ms: 700, scanning: false, read: true },
];

export default function ReceiptScene({ active }: SceneProps) {
  const { scanning, parsed, read } = useSceneState(active, initial, beats);
  return (
    <Scene className="receipt-scene">
      <div className="receipt-scene-paper">
        <b>MARKET</b>
        {lines.map(({ raw, hellers }) => (
          <p key={raw}>
            {raw} <span>{price(hellers)}</span>
          </p>
        ))}
        <p className="receipt-scene-sum">
          CELKEM <span>{total}</span>
        </p>
        {scanning && <i />}
      </div>
      <div className="receipt-scene-result">
        <b>{read ? "✓ Přečteno" : "🤖 Čtu účtenku"}</b>
        {lines.slice(0, parsed).map(({ emoji, name, hellers }) => (
          <div key={name} className="scene-pane scene-enter">
            <Row icon={emoji} name={name}>
              <small>{price(hellers)}</small>
            </Row>
          </div>
        ))}
        {read && (
          <span className="scene-pill scene-pop" data-on>
            Celkem {total} Kč
          </span>
        )}
      </div>
    </Scene>
  );
}
