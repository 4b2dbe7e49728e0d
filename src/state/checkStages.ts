import { prefsDefaults } from "./prefs";
import type { CheckStage, ListItem, StoredPrefs } from "./types";

export const maxStageNameLength = 40;

type StagePrefs = Pick<StoredPrefs, "checkStages" | "doneStage">;
type StagedItem = Pick<ListItem, "checked" | "stageName" | "stageIcon">;

interface StageLabel {
  name: string;
  icon: string;
}

/** The stages that an item passes on its way to being checked. */
export function checkStageList({ checkStages }: StagePrefs): CheckStage[] {
  if (!Array.isArray(checkStages)) return [];
  return checkStages
    .map((stage) => ({ ...stage, name: (stage.name ?? "").trim(), icon: stage.icon || "" }))
    .filter((stage) => stage.name);
}

/** The last stage, in which an item is checked. */
export function doneStageOf({ doneStage }: StagePrefs): StageLabel {
  return {
    name: doneStage?.name?.trim() || prefsDefaults.doneStage.name,
    icon: doneStage?.icon || prefsDefaults.doneStage.icon,
  };
}

export function sameStageName(a: string | null | undefined, b: string | null | undefined): boolean {
  const plain = (name: string | null | undefined) => (name ?? "").trim().toLocaleLowerCase("cs");
  return plain(a) !== "" && plain(a) === plain(b);
}

/** The stage that the next tap moves an item to; null when that tap checks it. */
export function nextCheckStage(
  item: StagedItem | null | undefined,
  prefs: StagePrefs,
): CheckStage | null {
  if (!item || item.checked) return null;
  const stages = checkStageList(prefs);
  if (!item.stageName) return stages[0] ?? null;
  const position = stages.findIndex((stage) => sameStageName(stage.name, item.stageName));
  return position < 0 ? null : (stages[position + 1] ?? null);
}

/** The stage that an item's badge shows. The final stage shows only when the user has changed it. */
export function currentCheckStage(
  item: StagedItem | null | undefined,
  prefs: StagePrefs,
): StageLabel | null {
  if (!item) return null;
  if (!item.checked) {
    return item.stageName ? { name: item.stageName, icon: item.stageIcon || "" } : null;
  }
  const done = doneStageOf(prefs);
  const { name, icon } = prefsDefaults.doneStage;
  return done.name === name && done.icon === icon ? null : done;
}

/** "Otestovat → Dokončení" */
export function checkStageChainText(prefs: StagePrefs): string {
  return [...checkStageList(prefs), doneStageOf(prefs)].map((stage) => stage.name).join(" → ");
}
