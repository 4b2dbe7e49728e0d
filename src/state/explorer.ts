import { atom } from "jotai";
import { atomWithStorage } from "jotai/utils";
import { appStateAtom } from "./appState";

/**
 * The explorer records interesting places around which the user stayed for a while. Its entry
 * points are switched off.
 */
export const explorerEnabled: boolean = false;

export const explorerSource = "explorer";
export const explorerEmoji = "🧭";

/** Moving farther than this from where the user dwells starts a new dwell. */
export const explorerMoveResetMeters = 60;
export const explorerMaxAccuracyMeters = 100;
export const explorerSearchRadiusMeters = 250;
export const explorerPlacesPerStop = 3;
/** A place this close to a recorded one is the same place. */
export const explorerDuplicateMeters = 30;

export const locationDenied = "denied";
export const locationUnavailable = "unavailable";
export type LocationAlert = typeof locationDenied | typeof locationUnavailable;

export interface ExplorerFrequency {
  id: string;
  name: string;
  /** How long the user has to stay in one place before it is explored. */
  dwellMs: number;
}

const mediumFrequency: ExplorerFrequency = { id: "medium", name: "Střední", dwellMs: 300_000 };

export const explorerFrequencies: readonly ExplorerFrequency[] = [
  { id: "low", name: "Malá", dwellMs: 900_000 },
  mediumFrequency,
  { id: "high", name: "Velká", dwellMs: 120_000 },
];

export function explorerFrequency(id: string): ExplorerFrequency {
  return explorerFrequencies.find((frequency) => frequency.id === id) ?? mediumFrequency;
}

export interface ExplorerPoiKind {
  name: string;
  emoji: string;
}

const poiKinds = new Map<string, ExplorerPoiKind>([
  ["pamatka", { name: "Památky", emoji: "🏰" }],
  ["rozhledna", { name: "Rozhledny", emoji: "🔭" }],
  ["galerie", { name: "Galerie a muzea", emoji: "🖼️" }],
  ["priroda", { name: "Příroda", emoji: "🌲" }],
  ["plaz", { name: "Pláže", emoji: "🏖️" }],
  ["kostel", { name: "Kostely", emoji: "⛪" }],
  ["divadlo", { name: "Divadla", emoji: "🎭" }],
  ["kino", { name: "Kina", emoji: "🎬" }],
  ["koupaliste", { name: "Koupaliště a bazény", emoji: "🏊" }],
  ["restaurace", { name: "Restaurace", emoji: "🍽️" }],
  ["kavarna", { name: "Kavárny", emoji: "☕" }],
]);

export function explorerPoiKind(key: string | null | undefined): ExplorerPoiKind | null {
  return poiKinds.get(key ?? "") ?? null;
}

const alertTexts: Record<LocationAlert, { short: string; toast: string }> = {
  denied: {
    short: "Poloha nepovolená",
    toast: "Objevitel nemá přístup k poloze — povol ji v nastavení telefonu",
  },
  unavailable: {
    short: "Poloha vypnutá",
    toast: "Objevitel nemá polohu — zapni služby polohy, jinak nic nezapíše",
  },
};

export function explorerAlertShortText(alert: LocationAlert | null): string | null {
  return alert && alertTexts[alert].short;
}

export function explorerAlertToastText(alert: LocationAlert | null): string | null {
  return alert && alertTexts[alert].toast;
}

export interface ExplorerState {
  /** The list that receives the places. */
  listId: string;
  busy: boolean;
  paused: boolean;
  startedAt: number;
  accumulatedMs: number;
  collapsed: boolean;
}

/** The running explorer; null while it is off. */
export const explorerAtom = atom<ExplorerState | null>(null);

export const explorerFrequencyAtom = atomWithStorage(
  "zelvio_explorer_frequency",
  mediumFrequency.id,
  undefined,
  { getOnInit: true },
);

export const explorerPausedAtom = atom((get) => get(explorerAtom)?.paused ?? false);

export const explorerAlertAtom = atom<LocationAlert | null>(null);

/** The explorer's list; found by its source if it was recreated under another id. */
export const explorerListIdAtom = atom((get) => {
  const explorer = get(explorerAtom);
  if (!explorer) return null;
  const { lists } = get(appStateAtom);
  const list =
    lists.find(({ id }) => id === explorer.listId) ??
    lists.find(({ source }) => source === explorerSource);
  return list?.id ?? null;
});
