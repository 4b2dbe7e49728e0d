import { atom } from "jotai";
import { atomWithStorage, createJSONStorage } from "jotai/utils";
import { appStore } from "../../state/appState";
import { readText, removeText, writeText } from "../../state/storedText";
import type { UpdatePhase } from "./installApk";
import type { UpdateChannel, UpdatePostponement, UpdateRelease } from "./updateOffers";

const textStorage = { getItem: readText, setItem: writeText, removeItem: removeText };
const storage = <Value>() => createJSONStorage<Value | null>(() => textStorage);

/** What the last check found. */
export const updateReleaseAtom = atomWithStorage<UpdateRelease | null>(
  "zelvio_update_release",
  null,
  storage<UpdateRelease>(),
  { getOnInit: true },
);

export const updatePostponedAtom = atomWithStorage<UpdatePostponement | null>(
  "zelvio_update_postponed",
  null,
  storage<UpdatePostponement>(),
  { getOnInit: true },
);

/** The in-memory state of the update flow. */
export interface UpdateRun {
  channel: UpdateChannel | null;
  /** Null until it has been read. */
  installedCode: number | null;
  /** In per cent; null while nothing runs. */
  progress: number | null;
  phase: UpdatePhase | null;
  failed: boolean;
  failReason: string | null;
  /** The update was handed to the system installer or to Google Play. */
  installerOpened: boolean;
}

export const idleRun: UpdateRun = {
  channel: null,
  installedCode: null,
  progress: null,
  phase: null,
  failed: false,
  failReason: null,
  installerOpened: false,
};

export const updateRunAtom = atom(idleRun);

export function changeRun(change: Partial<UpdateRun>): void {
  appStore.set(updateRunAtom, (run) => ({ ...run, ...change }));
}
