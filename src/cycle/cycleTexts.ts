/*
 * Puts the information about a cycle day into Czech texts for the day sheet and the calendar.
 * Numbers come first, the conception chance and the strength of the period, and the labels and
 * headlines are then chosen from them. Missing information gives null, or a plain fallback word in
 * the calendar label, so callers can pass a day without data.
 */
import type { CycleDayInfo, CycleKind } from "./cycleDays";
import { type CycleDiary, cycleMoods } from "./cycleRecords";

type Day = CycleDayInfo | null | undefined;

const phaseLabels = { period: "Menstruace", ovulation: "Ovulace", fertile: "Plodné dny" };

export function cyclePhaseLabel(kind: CycleKind | null | undefined): string | null {
  return kind ? phaseLabels[kind] : null;
}

/** In per cent, by days to the ovulation. */
const conceptionChanceByOffset: Partial<Record<number, number>> = {
  [-5]: 10,
  [-4]: 16,
  [-3]: 14,
  [-2]: 27,
  [-1]: 31,
  0: 12,
  1: 2,
};

export function conceptionChance({ daysToOvulation }: CycleDayInfo): number | null {
  // Days outside the table get 1 per cent, and null is kept for days without a known cycle.
  return daysToOvulation === null ? null : (conceptionChanceByOffset[daysToOvulation] ?? 1);
}

/**
 * Thresholds are checked from the top down, so their order matters: 27 is high, 16 raised, 12
 * medium and 2 very low.
 */
export function fertilityLabel(chance: number | null): string | null {
  if (chance === null) return null;
  if (chance >= 25) return "Vysoká";
  if (chance >= 14) return "Zvýšená";
  if (chance >= 8) return "Střední";
  return chance >= 3 ? "Nízká" : "Velmi nízká";
}

/** From 5 on the first day down to 1, raised by the pain of the day. */
export function periodStrength({ kind, periodDay, painLevel }: CycleDayInfo): number | null {
  if (kind !== "period") return null;
  // Day 2 with pain 3 gives max(1, 4, 3) = 4, and day 5 with pain 4 also gives 4. Day 8 without
  // pain would fall to -2 and is held at 1.
  return Math.max(1, 6 - (periodDay ?? 1), Math.min(5, Math.round(painLevel ?? 0)));
}

const strengthLabels = ["Slabá", "Slabší", "Střední", "Silná", "Velmi silná"];

export function periodStrengthLabel(strength: number | null): string | null {
  return strength === null
    ? null
    : (strengthLabels[Math.min(5, Math.max(1, strength)) - 1] ?? null);
}

/**
 * Drops every falsy part, so callers can write conditions inline. Null, not an empty text, comes
 * back when nothing is left.
 */
const joined = (...parts: unknown[]) => parts.filter(Boolean).join(" · ") || null;

/** Everything that a day sheet says about one day. */
export function cycleDayDetail(info: Day) {
  // The chance and strength are computed once here and handed to daySummary, so the numbers and
  // the sentences agree.
  const chancePct = info ? conceptionChance(info) : null;
  const strength = info ? periodStrength(info) : null;
  return {
    kind: info?.kind ?? null,
    phaseLabel: cyclePhaseLabel(info?.kind),
    chancePct,
    fertilityLabel: fertilityLabel(chancePct),
    strength,
    strengthLabel: periodStrengthLabel(strength),
    cycleDay: info?.cycleDay ?? null,
    periodDay: info?.periodDay ?? null,
    ...((info && daySummary(info, chancePct, strength)) ?? { headline: null, detail: null }),
  };
}

/**
 * A marked period day before the anchor has no cycle day and no chance; those parts drop out of
 * the detail, while the headline remains.
 */
function daySummary(info: CycleDayInfo, chancePct: number | null, strength: number | null) {
  const cycleDay = info.cycleDay && `${info.cycleDay}. den cyklu`;
  const chance = chancePct !== null && `šance na otěhotnění ~${chancePct} %`;
  const fertility = fertilityLabel(chancePct)?.toLowerCase();
  switch (info.kind) {
    case "period":
      return {
        headline: `Menstruace · ${periodStrengthLabel(strength)?.toLowerCase()}`,
        detail: joined(info.periodDay && `${info.periodDay}. den menstruace`, cycleDay, chance),
      };
    case "ovulation":
      return { headline: "Ovulace", detail: joined(cycleDay, chance, fertility) };
    case "fertile": {
      // The offset is negative before the ovulation, so -3 becomes 3 days left.
      const left = -(info.daysToOvulation ?? 0);
      return {
        headline: `Plodný den · ${fertility} šance`,
        detail: joined(`${left} ${left === 1 ? "den" : "dny"} do ovulace`, cycleDay, chance),
      };
    }
    default:
      // A day with neither a phase nor a cycle day has nothing to tell; null makes the caller use
      // empty texts.
      if (!cycleDay) return null;
      return {
        headline: `Mimo plodné okno · ${fertility} šance`,
        detail: joined(cycleDay, chance),
      };
  }
}

/**
 * Pain 0 and a note of spaces count as nothing written, and a period mark alone is not diary
 * content.
 */
export function hasCycleDiary(day: Omit<CycleDiary, "isPeriod"> | null | undefined): boolean {
  return Boolean(day?.mood || day?.painLevel || day?.note?.trim());
}

const noteLabelLength = 40;

/** Cuts between graphemes, so no emoji is split. */
function shortNote(note: string): string {
  // The length is counted in graphemes too: a note of 41 is cut to 40 and gets an ellipsis, one of
  // 40 stays whole.
  const characters = Array.from(new Intl.Segmenter().segment(note), ({ segment }) => segment);
  return characters.length > noteLabelLength
    ? `${characters.slice(0, noteLabelLength).join("")}…`
    : note;
}

/** "😴 Unavená · bolest 2/5 · …" */
export function cycleDayLabel(info: Day, { withPhase = false } = {}): string {
  // A mood id that is not in the list finds nothing and is left out of the label.
  const mood = cycleMoods.find(({ id }) => id === info?.mood);
  const label = joined(
    withPhase && cyclePhaseLabel(info?.kind),
    mood && `${mood.emoji} ${mood.label}`,
    info?.painLevel && `bolest ${info.painLevel}/5`,
    info?.note && shortNote(info.note.trim()),
  );
  return label ?? "Cyklus";
}
