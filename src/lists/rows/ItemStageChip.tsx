import { useAtomValue } from "jotai";
import { currentCheckStage } from "../../state/checkStages";
import { prefsAtom } from "../../state/prefs";
import type { ListItem } from "../../state/types";
import "./ItemStageChip.css";

type StagedItem = Pick<ListItem, "checked" | "stageName" | "stageIcon">;

/** The item's current check stage. */
export function ItemStageChip({ item }: { item: StagedItem }) {
  const stage = currentCheckStage(item, useAtomValue(prefsAtom));
  if (!stage) return null;
  return (
    <>
      {" "}
      <span className="stage-chip" title={`Fáze: ${stage.name}`}>
        {stage.icon && <span aria-hidden>{stage.icon}</span>}
        {stage.name}
      </span>
    </>
  );
}
