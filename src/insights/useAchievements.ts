import { useMemo } from "react";
import { appStateAtom, appStore, currentState } from "../state/appState";
import type { AppState } from "../state/types";
import { useAppState } from "../state/useAppState";
import {
  type Awarded,
  awardBadges,
  mergeBadges,
  raiseCounter,
  recomputeAchievements,
  recordPurchase,
} from "./achievements";
import { announceBadges } from "./announceBadges";

function record(rule: (state: AppState, now: Date) => Awarded): void {
  const { state, newBadges } = rule(currentState(), new Date());
  appStore.set(appStateAtom, state);
  announceBadges(newBadges);
}

/** Records progress towards the level and badges. Works outside React too. */
export const achievementOperations = {
  recordPurchase: () => record(recordPurchase),
  recordVoiceCommand: () => record((state, now) => raiseCounter(state, "voiceCommands", 1, now)),
  recordRecipeUse(count = 1): void {
    if (count > 0) record((state, now) => raiseCounter(state, "recipeUses", count, now));
  },
  recordBudgetMonth: () => record(awardBadges),
};

export function useAchievements() {
  const level = useAppState((state) => state.level);
  const badges = useAppState((state) => state.badges);
  const history = useAppState((state) => state.history);
  const budgetHistory = useAppState((state) => state.budgetHistory);

  return useMemo(() => {
    const earned = recomputeAchievements({ level, badges, history, budgetHistory });
    return {
      level: earned.level,
      badges: mergeBadges(badges),
      unlocked: earned.badges.filter((badge) => badge.unlocked),
      locked: earned.badges.filter((badge) => !badge.unlocked),
      ...achievementOperations,
    };
  }, [level, badges, history, budgetHistory]);
}
