/*
 * Demonstrates dictating household chores through `Dictation`, one row after each spoken chore,
 * under the tasks category from the catalogue.
 */
import { tasksCategory } from "../../catalogue/categories";
import { useSceneCategory } from "./CategoryGroup";
import { Dictation, type DictationBeat, dictationEnd } from "./Dictation";
import type { SceneProps } from "./sceneBeats";

const chores = [
  { id: "scene-vacuum", name: "Vysát" },
  { id: "scene-laundry", name: "Vyprat prádlo" },
  { id: "scene-plants", name: "Zalít kytky" },
];

/**
 * The opening words name no chore, so no `add` follows them. After that each `add` belongs to the
 * fragment before it, in the order of `chores`.
 */
const beats: DictationBeat[] = [
  { ms: 900, say: "potřebuju" },
  { ms: 700, say: " vysát" },
  { ms: 500, add: true },
  { ms: 700, say: ", vyprat prádlo" },
  { ms: 450, add: true },
  { ms: 700, say: " a zalít kytky" },
  { ms: 500, add: true },
  ...dictationEnd,
];

export default function VoiceTasksScene({ active }: SceneProps) {
  const category = useSceneCategory(tasksCategory.key, tasksCategory);
  return <Dictation active={active} beats={beats} category={category} items={chores} />;
}
