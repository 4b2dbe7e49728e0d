/** Each account, and the anonymous user, has its own copy of the tree, the queue and the id map. */

import { anonOwner, getSandboxOwner } from "../../auth/sandboxOwner";
import {
  nativeStorageGet,
  nativeStorageSet,
  strictNativeStorage,
} from "../../native/keyValueStore";
import { isNativeApp } from "../../native/platform";
import { currentState } from "../../state/appState";
import { freezeAppStorage, isAppStorageFrozen } from "../../state/appStorage";
import { jsonText } from "../../state/jsonText";
import {
  appStateKey,
  clientToServerKey,
  mapRecentsKey,
  sandboxedKeys,
  sandboxKey,
  sandboxOwnerKey,
  syncQueueKey,
} from "../../state/storageKeys";
import { readText, removeText, writeText } from "../../state/storedText";
import type { AuthState } from "../../state/types";
import { withDeadline } from "../../utils/deadline";
import { isRecord } from "../../utils/isRecord";
import { walkEnded } from "../flush/flushQueue";
import type { ServerSnapshot } from "../snapshot";
import { carryAuthUser, freshStateFromSnapshot, signedOut } from "./freshState";
import { withoutOtherTabs } from "./otherTabs";

/** A create whose response comes after the switch would be sent again at the next sign-in. */
const walkGraceMs = 2000;

/** Preferences can't tell a removed value from an empty one. */
async function readSandboxValue(key: string): Promise<string | null> {
  return readText(key) || (await nativeStorageGet(key)) || null;
}

export async function hasSandboxCopy(owner: string): Promise<boolean> {
  return (await readSandboxValue(sandboxKey(owner, appStateKey))) !== null;
}

/** Deletes what other accounts have left on the device, unsent changes included. */
export async function dropAllSandboxes(): Promise<void> {
  const isCopy = (key: string) =>
    sandboxedKeys.some((live) => key.startsWith(sandboxKey("", live)));
  if (isNativeApp()) {
    for (const key of (await strictNativeStorage.keys()).filter(isCopy)) {
      await strictNativeStorage.remove(key);
    }
  }
  for (const key of Object.keys(localStorage).filter(isCopy)) removeText(key);
}

function restoreStateJson(text: string | null, auth: AuthState, snapshot?: ServerSnapshot): string {
  try {
    const stored = JSON.parse(text ?? "");
    if (isRecord(stored)) {
      return jsonText({ ...stored, auth: carryAuthUser(stored.auth as AuthState, auth) });
    }
  } catch {
    // No copy, or a damaged one: the server's data take its place.
  }
  return jsonText(freshStateFromSnapshot(auth, snapshot));
}

/** What a switch stores, by key; null removes a text. */
type Texts = Map<string, string | null>;

/** This page's data, as their owner's copy. The native store gets it at once. */
async function saveSandbox(owner: string): Promise<Texts> {
  const copy: Texts = new Map();
  for (const key of sandboxedKeys) copy.set(sandboxKey(owner, key), await readSandboxValue(key));
  for (const [key, text] of copy) await nativeStorageSet(key, text ?? "");
  return copy;
}

/** The owner's data for this page, and the removal of their copy. */
async function loadSandbox(
  owner: string,
  saved: Texts,
  auth: AuthState,
  snapshot?: ServerSnapshot,
): Promise<Texts> {
  const copies = sandboxedKeys.map((key) => sandboxKey(owner, key));
  // A sign-out can come before the data have changed their owner.
  const read = async (key: string) => saved.get(key) ?? readSandboxValue(key);
  const [state = null, queue, ids] = await Promise.all(copies.map(read));
  return new Map([
    [appStateKey, restoreStateJson(state, auth, snapshot)],
    [syncQueueKey, queue ?? "[]"],
    [clientToServerKey, ids ?? "{}"],
    ...copies.map((key) => [key, null] as const),
  ]);
}

/** Null removes the value. */
function writeSandboxValue(key: string, text: string | null): void {
  if (text === null) removeText(key);
  else localStorage.setItem(key, text);
}

/**
 * All or nothing, also when localStorage is full, and without an `await`, as Android may end the app
 * at any. Removes all of them first: a large tree doesn't fit into localStorage twice.
 */
function replaceStored(texts: Texts): void {
  const write = (values: Texts) => {
    for (const key of values.keys()) removeText(key);
    for (const [key, text] of values) writeSandboxValue(key, text);
  };
  const before = new Map([...texts.keys()].map((key) => [key, localStorage.getItem(key)]));
  const latest = [...texts.keys()].map((key) => [key, readText(key)] as const);
  try {
    write(texts);
  } catch (error) {
    write(before);
    // This tab goes on with what localStorage has refused before.
    for (const [key, text] of latest) if (text !== null) writeText(key, text);
    throw error;
  }
}

interface Switch {
  snapshot?: ServerSnapshot;
  /** Keeps no copy of the data that are left, as after the deletion of their account. */
  discardData?: boolean;
}

/**
 * Puts another owner's data in the place of this page's. The caller then has to load the page
 * again: nothing that it still holds or changes is stored. A failure leaves everything as it was.
 */
export async function switchSandbox(
  owner: string,
  auth: AuthState,
  { snapshot, discardData }: Switch = {},
): Promise<void> {
  await withDeadline(walkEnded(), walkGraceMs, "walk").catch(() => {});
  // A second sign-out, or another tab's switch: the page is being left already.
  if (isAppStorageFrozen()) return new Promise(() => {});
  const unfreeze = freezeAppStorage();
  try {
    await withoutOtherTabs(async () => {
      const left = getSandboxOwner() ?? currentState().auth.user?.sub ?? anonOwner;
      const saved: Texts = discardData ? new Map() : await saveSandbox(left);
      const loaded = await loadSandbox(owner, saved, auth, snapshot);
      replaceStored(new Map([[sandboxOwnerKey, owner], ...saved, ...loaded]));
      removeText(mapRecentsKey);
    });
  } catch (error) {
    unfreeze();
    throw error;
  }
  // Has the next start replace what the native store holds.
  await nativeStorageSet(sandboxOwnerKey, "");
}

/** The storage side of a sign-out. */
export function leaveToAnonSandbox(options?: Pick<Switch, "discardData">): Promise<void> {
  return switchSandbox(anonOwner, signedOut, options);
}
