import { buildConfig } from "../../state/buildConfig";
import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./ShareScene.css";

const items = [
  { emoji: "🌭", name: "Špekáčky" },
  { emoji: "🍞", name: "Chléb" },
  { emoji: "🍉", name: "Meloun" },
];

const initial = { link: false, copied: false, joined: false, ticked: 0 };
const beats: Beat<typeof initial>[] = [
  { ms: 600, link: true },
  { ms: 800, copied: true },
  { ms: 900, joined: true },
  { ms: 900, ticked: 1 },
  { ms: 800, ticked: 2 },
];

export default function ShareScene({ active }: SceneProps) {
  const { link, copied, joined, ticked } = useSceneState(active, initial, beats);
  return (
    <Scene className="share-scene">
      <Heading icon="🧺" name="Grilovačka">
        <b className="scene-round share-scene-avatar">Já</b>
        {joined && <b className="scene-round share-scene-avatar scene-pop">T</b>}
      </Heading>
      <div className="scene-pane">
        {items.map(({ emoji, name }, position) => (
          <Row key={name} icon={emoji} name={name} done={position < ticked}>
            {position < ticked && <span className="scene-pill scene-pop">Táta</span>}
          </Row>
        ))}
      </div>
      <Reveal on={link} className="scene-pane share-scene-link">
        <Row icon="🔗" name={`${buildConfig.WEB_HOST}/s/k7Qm…`}>
          {copied && (
            <span className="scene-pill scene-pop" data-on>
              Zkopírováno ✓
            </span>
          )}
        </Row>
      </Reveal>
      <Note on={joined}>👋 Táta se připojil</Note>
    </Scene>
  );
}
