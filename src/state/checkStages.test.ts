import { expect, it } from "vitest";
import { checkStageChainText, currentCheckStage, nextCheckStage } from "./checkStages";

const prefs = {
  checkStages: [
    { id: "st1", name: " Koupit ", icon: "🛒" },
    { id: "st2", name: "  ", icon: "" },
    { id: "st3", name: "Uvařit", icon: "" },
  ],
};

it.each([
  ["no stage", {}, "Koupit"],
  ["the first stage, in other letters", { stageName: "KOUPIT " }, "Uvařit"],
  ["the last stage", { stageName: "Uvařit" }, undefined],
  ["a stage that is gone", { stageName: "Umýt" }, undefined],
  ["a tick", { checked: true }, undefined],
])("an item with %s moves on", (_name, item, next) => {
  expect(nextCheckStage(item, prefs)?.name).toBe(next);
});

it("shows the final stage once the user has changed it", () => {
  const item = { checked: true, stageName: "Uvařit" };
  expect(currentCheckStage(item, prefs)).toBeNull();
  const renamed = { ...prefs, doneStage: { name: "Snědeno", icon: "" } };
  expect(currentCheckStage(item, renamed)).toEqual({ name: "Snědeno", icon: "✅" });
  expect(checkStageChainText(renamed)).toBe("Koupit → Uvařit → Snědeno");
  expect(checkStageChainText({})).toBe("Dokončení");
});
