/*
 * Demonstrates dictating a shopping list through `Dictation`, with each item added shortly after
 * it is spoken.
 */
import { dairyItems, useSceneCategory } from "./CategoryGroup";
import { Dictation, type DictationBeat, dictationEnd } from "./Dictation";
import type { SceneProps } from "./sceneBeats";

/**
 * Later fragments bring their own comma or space. The third item is spoken at 2950 ms and added at
 * 3450 ms.
 */
const beats: DictationBeat[] = [
  { ms: 700, say: "dvě mléka" },
  { ms: 500, add: true },
  { ms: 600, say: ", máslo" },
  { ms: 450, add: true },
  { ms: 700, say: " a bílý jogurt" },
  { ms: 500, add: true },
  ...dictationEnd,
];

export default function VoiceScene({ active }: SceneProps) {
  const category = useSceneCategory("mlecne");
  return <Dictation active={active} beats={beats} category={category} items={dairyItems} />;
}
