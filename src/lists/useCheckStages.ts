import { useAtomValue } from "jotai";
import { appStore } from "../state/appState";
import {
  checkStageList,
  doneStageOf,
  maxStageNameLength,
  sameStageName,
} from "../state/checkStages";
import { newClientId } from "../state/ids";
import { prefsAtom } from "../state/prefs";
import { showToast } from "../state/toast";
import type { CheckStage, Prefs } from "../state/types";
import { listOperations } from "./listOperations";

/** The final stage, which ticks an item, is stored separately and can't be moved or removed. */
const finalStageId = "done";

export const newStageIcon = "⏳";

const finalStageOf = (prefs: Prefs): CheckStage => ({ id: finalStageId, ...doneStageOf(prefs) });
const currentStages = () => checkStageList(appStore.get(prefsAtom));
const allStages = () => [...currentStages(), finalStageOf(appStore.get(prefsAtom))];
const stageById = (id: string) => allStages().find((stage) => stage.id === id);
const storeStages = (checkStages: CheckStage[]) => appStore.set(prefsAtom, { checkStages });

function isNameTaken(name: string, ownId?: string): boolean {
  return allStages().some((stage) => stage.id !== ownId && sameStageName(stage.name, name));
}

/** Also updates the items that are in this stage. */
function replace(stage: CheckStage, changed: CheckStage): void {
  const { id, name, icon } = changed;
  if (id === finalStageId) {
    appStore.set(prefsAtom, { doneStage: { name, icon } });
    return;
  }
  storeStages(currentStages().map((other) => (other.id === id ? changed : other)));
  listOperations.retagItemStages(stage.name, changed);
}

export const checkStageOperations = {
  add(): void {
    const stages = currentStages();
    let number = stages.length + 1;
    while (isNameTaken(`Fáze ${number}`)) number++;
    const stage = { id: newClientId("st"), name: `Fáze ${number}`, icon: newStageIcon };
    storeStages([...stages, stage]);
  },

  rename(id: string, typed: string): void {
    const stage = stageById(id);
    const name = typed.trim().slice(0, maxStageNameLength);
    if (!stage || !name || name === stage.name) return;
    if (isNameTaken(name, id)) showToast(`Fáze „${name}“ už je`);
    else replace(stage, { ...stage, name });
  },

  setIcon(id: string, icon: string): void {
    const stage = stageById(id);
    if (stage && icon !== stage.icon) replace(stage, { ...stage, icon });
  },

  /** Swaps the stage with the one before it (-1) or after it (1). */
  move(id: string, by: -1 | 1): void {
    const stages = currentStages();
    const place = stages.findIndex((stage) => stage.id === id);
    const [stage, neighbour] = [stages[place], stages[place + by]];
    if (stage && neighbour) storeStages(stages.with(place, neighbour).with(place + by, stage));
  },

  /** Items in this stage go back to having no stage. */
  remove(id: string): void {
    const stage = stageById(id);
    if (!stage) return;
    storeStages(currentStages().filter((other) => other.id !== id));
    listOperations.retagItemStages(stage.name, null);
  },
};

/** The check stages and their operations. */
export function useCheckStages() {
  const prefs = useAtomValue(prefsAtom);
  return {
    stages: checkStageList(prefs),
    finalStage: finalStageOf(prefs),
    ...checkStageOperations,
  };
}
