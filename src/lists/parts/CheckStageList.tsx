import { type ReactNode, useState } from "react";
import { ListIconPicker } from "../../catalogue/ListIconPicker";
import { askToConfirm } from "../../shell/askToConfirm";
import { DraftInput } from "../../shell/controls/DraftInput";
import { maxStageNameLength } from "../../state/checkStages";
import type { CheckStage } from "../../state/types";
import "./CheckStageList.css";
import { checkStageOperations, newStageIcon, useCheckStages } from "../useCheckStages";

/** The editable list of check stages. */
export function CheckStageList() {
  const { stages, finalStage, add, move, remove, setIcon } = useCheckStages();
  const [changing, setChanging] = useState<CheckStage>();

  const askToRemove = async ({ id, name }: CheckStage) => {
    const text = `Položky, které jsou zrovna ve fázi „${name}“, se vrátí na začátek mezi nehotové.`;
    if (await askToConfirm({ title: "Smazat fázi?", text, deletes: true })) remove(id);
  };

  return (
    <>
      <ul className="pane row-group" aria-label="Fáze odškrtnutí">
        {stages.map((stage, position) => (
          <StageRow
            key={stage.id}
            stage={stage}
            label={`Název fáze ${position + 1}`}
            onPickIcon={setChanging}
          >
            <button
              type="button"
              className="icon-btn"
              aria-label={`Posunout ${stage.name} výš`}
              disabled={position === 0}
              onClick={() => move(stage.id, -1)}
            >
              ↑
            </button>
            <button
              type="button"
              className="icon-btn"
              aria-label={`Posunout ${stage.name} níž`}
              disabled={position === stages.length - 1}
              onClick={() => move(stage.id, 1)}
            >
              ↓
            </button>
            <button
              type="button"
              className="icon-btn"
              aria-label={`Smazat fázi ${stage.name}`}
              onClick={() => askToRemove(stage)}
            >
              ✕
            </button>
          </StageRow>
        ))}
        <li className="check-stage">
          <button type="button" className="btn btn--text" onClick={add}>
            + Přidat fázi
          </button>
        </li>
        <StageRow stage={finalStage} label="Název poslední fáze" onPickIcon={setChanging}>
          <small>vždy poslední</small>
        </StageRow>
      </ul>
      {changing && (
        <ListIconPicker
          title="Vyber ikonu fáze"
          value={changing.icon || newStageIcon}
          onCancel={() => setChanging(undefined)}
          onPick={(icon) => {
            setIcon(changing.id, icon);
            setChanging(undefined);
          }}
        />
      )}
    </>
  );
}

interface StageRowProps {
  stage: CheckStage;
  /** Accessible name of the name field. */
  label: string;
  onPickIcon: (stage: CheckStage) => void;
  children: ReactNode;
}

function StageRow({ stage, label, onPickIcon, children }: StageRowProps) {
  return (
    <li className="check-stage">
      <button
        type="button"
        className="icon-btn check-stage__icon"
        aria-label={`Ikona fáze ${stage.name}`}
        onClick={() => onPickIcon(stage)}
      >
        {stage.icon || newStageIcon}
      </button>
      <DraftInput
        className="check-stage__name"
        aria-label={label}
        maxLength={maxStageNameLength}
        autoComplete="off"
        enterKeyHint="done"
        value={stage.name}
        onCommit={(typed) => checkStageOperations.rename(stage.id, typed)}
      />
      <span className="check-stage__end">{children}</span>
    </li>
  );
}
