import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./FamilyScene.css";

const initial = { household: false, owner: false, invitation: false, joined: false, member: false };
const beats: Beat<typeof initial>[] = [
  { ms: 600, household: true },
  { ms: 800, owner: true },
  { ms: 700, invitation: true },
  { ms: 900, joined: true },
  { ms: 700, member: true },
  { ms: 1800 },
];

export default function FamilyScene({ active }: SceneProps) {
  const { household, owner, invitation, joined, member } = useSceneState(active, initial, beats);
  return (
    <Scene>
      <Reveal on={household} className="family-scene-household color-2">
        <Heading icon="👨‍👩‍👧" name="Novákovi" meta={`${member ? 2 : 1} z 5 členů`} />
      </Reveal>
      <div className="family-scene-members">
        <Reveal on={owner} className="scene-pane">
          <Row icon="👑" name="Já" meta="Zakladatel" />
        </Reveal>
        <Reveal on={member} className="scene-pane">
          <Row icon="🙂" name="Táta" meta="tata@example.cz" />
        </Reveal>
      </div>
      <Reveal on={invitation} className="family-scene-invitation">
        <Row icon="🔑" name="ABCD-2345">
          <small>kód pozvánky</small>
        </Row>
      </Reveal>
      <Note on={joined}>👋 Táta se připojil</Note>
    </Scene>
  );
}
