/*
 * Renders ExplorerScene inside its SceneStage, with both the active and armed flags switched on.
 */
import { SceneStage } from "../../../src/tour/SceneStage";
import ExplorerScene from "../../../src/tour/scenes/ExplorerScene";
import type { Pieces } from "../pieces";

export const pieces: Pieces = {
  ExplorerScene: () => (
    <SceneStage>
      <ExplorerScene active armed />
    </SceneStage>
  ),
};
