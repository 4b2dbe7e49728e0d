import type { Badge, Level } from "./types";

const levelTitles = [
  "Začátečník",
  "Kupec",
  "Zkušený kupec",
  "Pokročilý kupec",
  "Mistr nákupu",
  "Legenda obchodů",
] as const;

export const xpPerPurchase = 100;

export function levelTitle(level: number): string {
  const position = Math.min(Math.max(Math.trunc(level) - 1, 0), levelTitles.length - 1);
  return levelTitles[position] ?? levelTitles[0];
}

export function xpTargetForLevel(level: number): number {
  return 1000 + Math.max(0, (level - 1) * 500);
}

export const defaultLevel: Level = {
  current: 1,
  xp: 0,
  xpTarget: xpTargetForLevel(1),
  title: levelTitle(1),
  voiceCommands: 0,
  recipeUses: 0,
};

const badgeRows = [
  ["b1", "🏆", "První nákup", "Dokončil jsi 1. seznam", "common"],
  ["b2", "🧺", "Sběratel", "10 dokončených nákupů", "common"],
  ["b3", "💰", "Šetřílek", "Měsíc pod limitem rozpočtu", "rare"],
  ["b4", "⚡", "Bleskový", "Kvelo pod 15 min", "rare"],
  ["b5", "🌱", "Zdravě", "70 % zelenina/ovoce", "epic"],
  ["b6", "👑", "Mistr", "50 dokončených nákupů", "legendary"],
  ["b7", "🎙️", "Hlasitý", "20 hlasových příkazů", "rare"],
  ["b8", "🍽️", "Šéfkuchař", "Použil 10 receptů", "epic"],
] as const;

export const defaultBadges: readonly Badge[] = badgeRows.map(([id, emoji, name, desc, rarity]) => ({
  id,
  emoji,
  name,
  desc,
  rarity,
  unlocked: false,
}));
