import { useEffect, useRef, useState } from "react";
import { useFlipMove } from "../../shell/useFlipMove";
import { CategoryGroup, dairyItems, ItemRows, useSceneCategory } from "./CategoryGroup";
import { Scene } from "./parts";
import { prefersReducedMotion, type SceneProps } from "./sceneBeats";
import "./ListScene.css";

/** An odd phase shows the first row ticked; in the next one it has sunk. */
const phaseMs = [700, 1000, 700, 1000, 1600];

export default function ListScene({ active }: SceneProps) {
  const category = useSceneCategory("mlecne");
  const root = useRef<HTMLDivElement>(null);
  const captureRows = useFlipMove(root);
  const [phase, setPhase] = useState(0);
  if (!active && phase !== 0) setPhase(0);
  const sunk = Math.floor(phase / 2);
  const sinking = phase % 2 ? dairyItems[sunk] : undefined;

  useEffect(() => {
    if (!active) return;
    const timer = setTimeout(() => {
      if (sinking && !prefersReducedMotion()) captureRows([sinking.id]);
      setPhase((phase + 1) % phaseMs.length);
    }, phaseMs[phase]);
    return () => clearTimeout(timer);
  }, [active, phase, sinking, captureRows]);

  return (
    <Scene ref={root} className="list-scene">
      <CategoryGroup category={category} items={dairyItems.slice(sunk)} ticked={phase % 2} />
      {sunk > 0 && <ItemRows category={category} items={dairyItems.slice(0, sunk)} ticked={sunk} />}
    </Scene>
  );
}
