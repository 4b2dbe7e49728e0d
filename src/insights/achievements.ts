import { addNotification } from "../notifications/notificationFeed";
import {
  defaultBadges,
  defaultLevel,
  levelTitle,
  xpPerPurchase,
  xpTargetForLevel,
} from "../state/levels";
import type { AppState, Badge, HistoryEntry, Level } from "../state/types";

const fastPurchaseMinutes = 15;

/** The stored level, which may lack fields, over the defaults. */
export function normalizeLevel(level: Partial<Level> | null | undefined): Level {
  const stored = { ...defaultLevel, ...level };
  return {
    ...stored,
    voiceCommands: stored.voiceCommands ?? 0,
    recipeUses: stored.recipeUses ?? 0,
  };
}

/** All badges in order, with the stored fields merged over the defaults. */
export function mergeBadges(badges: readonly Partial<Badge>[] | null | undefined): Badge[] {
  return defaultBadges.map((badge) => ({
    ...badge,
    ...badges?.find((stored) => stored.id === badge.id),
  }));
}

/** Sets the level's xp and applies level-ups, carrying the surplus over. */
export function addXp(level: Level, totalXp: number): Level {
  let current = level.current || 1;
  let xp = totalXp;
  while (xp >= xpTargetForLevel(current)) xp -= xpTargetForLevel(current++);
  return { ...level, current, xp, xpTarget: xpTargetForLevel(current), title: levelTitle(current) };
}

type Progress = Pick<AppState, "history" | "budgetHistory"> & { level: Level };

/** Which badges the user has earned, by their ids. */
export function badgeCriteria({ history, budgetHistory, level }: Progress) {
  return {
    b1: history.length >= 1,
    b2: history.length >= 10,
    b3: budgetHistory.some(({ limit = 0, spent = 0 }) => limit > 0 && spent <= limit),
    b4: history.some(isFast),
    b5: history.some(isHealthy),
    b6: history.length >= 50,
    b7: level.voiceCommands >= 20,
    b8: level.recipeUses >= 10,
  };
}

function isFast({ createdAt, dateAt }: HistoryEntry): boolean {
  const minutes = (Date.parse(dateAt ?? "") - Date.parse(createdAt ?? "")) / 60_000;
  return minutes >= 0 && minutes <= fastPurchaseMinutes;
}

function isHealthy({ categoryBreakdown = {} }: HistoryEntry): boolean {
  const { ovoce = 0, zelenina = 0 } = categoryBreakdown;
  const all = Object.values(categoryBreakdown).reduce((sum, count) => sum + count, 0);
  return all > 0 && (ovoce + zelenina) / all >= 0.7;
}

interface Achievements {
  level: Level;
  badges: Badge[];
  /** Unlocked by this evaluation. */
  newly: Badge[];
}

/** A badge once unlocked stays so. */
export function recomputeAchievements(
  state: Pick<AppState, "history" | "budgetHistory" | "level" | "badges">,
  counters: Partial<Level> = {},
): Achievements {
  const level = normalizeLevel({ ...normalizeLevel(state.level), ...counters });
  const earned: Partial<Record<string, boolean>> = badgeCriteria({ ...state, level });
  const before = mergeBadges(state.badges);
  const badges = before.map((badge) => ({
    ...badge,
    unlocked: badge.unlocked || Boolean(earned[badge.id]),
  }));
  return {
    level,
    badges,
    newly: badges.filter((badge, place) => badge.unlocked && !before[place]?.unlocked),
  };
}

export interface Awarded {
  state: AppState;
  newBadges: Badge[];
}

/** Stores the level patch and the badges earned by now; new ones go into the notification feed. */
export function awardBadges(state: AppState, now: Date, patch: Partial<Level> = {}): Awarded {
  const { level, badges, newly } = recomputeAchievements(state, patch);
  const notified = newly.reduce(
    (current, badge) => addNotification(current, badgeNotification(badge), now),
    { ...state, level, badges },
  );
  return { state: notified, newBadges: newly };
}

/** Re-evaluates the badges if the step from `before` to `state` has closed a budget month. */
export function awardClosedMonth(before: AppState, state: AppState, now: Date): Awarded {
  const hasClosed = state.budgetHistory !== before.budgetHistory;
  return hasClosed ? awardBadges(state, now) : { state, newBadges: [] };
}

export function recordPurchase(state: AppState, now: Date): Awarded {
  const level = normalizeLevel(state.level);
  return awardBadges(state, now, addXp(level, level.xp + xpPerPurchase));
}

export function raiseCounter(
  state: AppState,
  counter: "voiceCommands" | "recipeUses",
  by: number,
  now: Date,
): Awarded {
  return awardBadges(state, now, { [counter]: normalizeLevel(state.level)[counter] + by });
}

function badgeNotification({ emoji, name }: Badge) {
  return {
    type: "badge",
    emoji: emoji || "🏆",
    title: "Nový odznak",
    body: `Získal jsi „${name}"`,
  };
}
