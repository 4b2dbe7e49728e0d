/*
 * Demonstrates dictating the ingredients of a dish, by handing a script of beats and three rows to
 * `Dictation`. The whole request is spoken first, and the rows are added only after a processing
 * phase.
 */
import { useSceneCategory } from "./CategoryGroup";
import { Dictation, type DictationBeat } from "./Dictation";
import type { SceneProps } from "./sceneBeats";

const dish = "lečo";
const servings = 2;

const ingredients = [
  { id: "scene-peppers", name: "Papriky", qty: "4 ks" },
  { id: "scene-tomatoes", name: "Rajčata", qty: "3 ks" },
  { id: "scene-onion", name: "Cibule", qty: "1 ks" },
];

/**
 * There is one `add` for each ingredient. The first comes with the done phase at 900 + 800 + 900 +
 * 1000 = 3600 ms, the others 220 ms apart.
 */
const beats: DictationBeat[] = [
  { ms: 900, say: "přidej suroviny" },
  { ms: 800, say: ` na ${dish}` },
  { ms: 900, phase: "processing" },
  { ms: 1000, add: true, phase: "done" },
  { ms: 220, add: true },
  { ms: 220, add: true },
  { ms: 2000, phase: "idle" },
];

export default function VoiceRecipeScene({ active }: SceneProps) {
  return (
    <Dictation
      active={active}
      beats={beats}
      category={useSceneCategory("zelenina")}
      items={ingredients}
      detail={`${dish} · na ${servings} porce`}
    />
  );
}
