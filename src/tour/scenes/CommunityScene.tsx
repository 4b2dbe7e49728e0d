import { Heading, Note, Reveal, Row, Scene } from "./parts";
import { type Beat, type SceneProps, useSceneState } from "./sceneBeats";
import "./CommunityScene.css";

const places = [
  { emoji: "🍺", name: "Pivovar Pod Skalou" },
  { emoji: "🌳", name: "Zahrádka U Splavu" },
  { emoji: "🥨", name: "Hospoda Na Rozcestí" },
];

const initial = { card: false, listed: false, liked: false, copied: false };
const beats: Beat<typeof initial>[] = [
  { ms: 500, card: true },
  { ms: 700, listed: true },
  { ms: 800, liked: true },
  { ms: 800, copied: true },
  { ms: 1600 },
];

export default function CommunityScene({ active }: SceneProps) {
  const { card, listed, liked, copied } = useSceneState(active, initial, beats);
  return (
    <Scene>
      <Reveal on={card} className="scene-pane community-scene-card">
        <Heading icon="🍺" name="Kam na pivo" meta="Marek · 3 místa">
          {liked && (
            <span className="scene-pill scene-pop" data-on>
              12 👍
            </span>
          )}
        </Heading>
        {listed &&
          places.map(({ emoji, name }) => <Row key={name} icon={emoji} name={name} enters />)}
      </Reveal>
      <Note on={copied}>Zkopírováno · 3 místa</Note>
    </Scene>
  );
}
