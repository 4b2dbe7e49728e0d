import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import { startWith, toast } from "../lists/testLists";
import { appStore, currentState } from "../state/appState";
import { defaultAppState } from "../state/defaultAppState";
import { defaultLevel } from "../state/levels";
import { showToast, toastAtom } from "../state/toast";
import type { AppState, HistoryEntry } from "../state/types";
import { addXp, recomputeAchievements } from "./achievements";
import { achievementOperations } from "./useAchievements";

const purchase = (fields: Partial<HistoryEntry> = {}) => ({
  history: [{ id: "h", name: "Nákup", items: 1, price: null, ...fields }],
});
const finishedAt = (time: string) =>
  purchase({ createdAt: "2026-12-01T10:00:00Z", dateAt: `2026-12-01T${time}Z` });
const closedMonth = (limit: number, spent: number) => ({
  budgetHistory: [{ month: "Leden 2026", limit, spent }],
});

it.each([
  [1050, { current: 2, xp: 50, xpTarget: 1500, title: "Kupec" }],
  [13_500, { current: 7, xp: 0, xpTarget: 4000, title: "Legenda obchodů" }],
])("turns %i xp into a level", (xp, level) => expect(addXp(defaultLevel, xp)).toMatchObject(level));

it.each<[string, Partial<AppState>, string[]]>([
  ["15 minutes", finishedAt("10:15:00"), ["b1", "b4"]],
  ["a second more", finishedAt("10:15:01"), ["b1"]],
  ["an end before the start", finishedAt("09:59:00"), ["b1"]],
  ["7 of 10 fruit", purchase({ categoryBreakdown: { ovoce: 7, maso: 3 } }), ["b1", "b5"]],
  ["6 of 9", purchase({ categoryBreakdown: { zelenina: 2, ovoce: 4, pecivo: 3 } }), ["b1"]],
  ["a month at its limit", closedMonth(5000, 5000), ["b3"]],
  ["a month without a limit", closedMonth(0, 0), []],
])("awards for %s", (_, state, ids) => {
  const { newly } = recomputeAchievements({ ...defaultAppState, ...state });
  expect(newly.map(({ id }) => id)).toEqual(ids);
});

describe("badge notices", () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  const endToast = () => appStore.set(toastAtom, null);

  it("come in turn, and again after the caller's own toast has replaced one", () => {
    startWith([], { ...purchase(), level: { ...defaultLevel, recipeUses: 9 } });
    achievementOperations.recordRecipeUse();
    showToast("Přidáno do košíku");

    const seen = [];
    for (; toast(); endToast()) seen.push(toast());
    expect(seen).toEqual([
      "Přidáno do košíku",
      "🏆 Nový odznak: První nákup",
      "🏆 Nový odznak: Šéfkuchař",
    ]);
    expect(currentState().notifications).toHaveLength(2);
  });

  it("are not repeated once there was time to read them", () => {
    startWith([], { level: { ...defaultLevel, voiceCommands: 19 } });
    achievementOperations.recordVoiceCommand();
    expect(toast()).toBe("🏆 Nový odznak: Hlasitý");
    vi.advanceTimersByTime(2000);
    showToast("Hotovo");
    endToast();
    achievementOperations.recordVoiceCommand();
    expect(toast()).toBeUndefined();
  });
});
