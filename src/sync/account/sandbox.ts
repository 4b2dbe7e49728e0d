/** Each account, and the anonymous user, has its own copy of the tree, the queue and the id map. */

import { anonOwner, getSandboxOwner, setSandboxOwner } from "../../auth/sandboxOwner";
import {
  nativeStorageGet,
  nativeStorageSet,
  strictNativeStorage,
} from "../../native/keyValueStore";
import { isNativeApp } from "../../native/platform";
import { freezeAppStorage } from "../../state/appStorage";
import { jsonText } from "../../state/jsonText";
import {
  appStateKey,
  clientToServerKey,
  mapRecentsKey,
  sandboxedKeys,
  syncQueueKey,
} from "../../state/storageKeys";
import { readText, removeText } from "../../state/storedText";
import type { AuthState } from "../../state/types";
import { withDeadline } from "../../utils/deadline";
import { isRecord } from "../../utils/isRecord";
import { walkEnded } from "../flush/flushQueue";
import type { ServerSnapshot } from "../snapshot";
import { carryAuthUser, freshStateFromSnapshot, signedOut } from "./freshState";

/** A create whose response comes after the switch would be sent again at the next sign-in. */
const walkGraceMs = 2000;

const sandboxKey = (owner: string, key: string) => `${key}__${owner}`;

/** Preferences can't tell a removed value from an empty one. */
async function readSandboxValue(key: string): Promise<string | null> {
  return readText(key) || (await nativeStorageGet(key)) || null;
}

/** Fails when localStorage is full. */
async function writeSandboxValue(key: string, value: string | null): Promise<void> {
  removeText(key);
  if (value !== null) localStorage.setItem(key, value);
  await nativeStorageSet(key, value ?? "");
}

export async function hasSandboxCopy(owner: string): Promise<boolean> {
  return (await readSandboxValue(sandboxKey(owner, appStateKey))) !== null;
}

async function saveSandbox(owner: string): Promise<void> {
  for (const key of sandboxedKeys) {
    const value = await readSandboxValue(key);
    // Moved, not copied: a large tree doesn't fit into localStorage twice.
    removeText(key);
    await writeSandboxValue(sandboxKey(owner, key), value);
  }
}

async function dropSandbox(owner: string): Promise<void> {
  for (const key of sandboxedKeys) await writeSandboxValue(sandboxKey(owner, key), null);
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

async function loadSandbox(owner: string, auth: AuthState, snapshot?: ServerSnapshot) {
  const copy = (key: string) => readSandboxValue(sandboxKey(owner, key));
  await writeSandboxValue(appStateKey, restoreStateJson(await copy(appStateKey), auth, snapshot));
  await writeSandboxValue(syncQueueKey, (await copy(syncQueueKey)) ?? "[]");
  await writeSandboxValue(clientToServerKey, (await copy(clientToServerKey)) ?? "{}");
  setSandboxOwner(owner);
  // The live keys hold the data now; the old copy would only use up the quota.
  await dropSandbox(owner);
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
  const left = getSandboxOwner() ?? anonOwner;
  const unfreeze = freezeAppStorage();
  try {
    await (discardData ? dropSandbox(left) : saveSandbox(left));
    await loadSandbox(owner, auth, snapshot);
    removeText(mapRecentsKey);
  } catch (error) {
    for (const key of sandboxedKeys) removeText(sandboxKey(left, key));
    unfreeze();
    throw error;
  }
}

/** The storage side of a sign-out. */
export function leaveToAnonSandbox(options?: Pick<Switch, "discardData">): Promise<void> {
  return switchSandbox(anonOwner, signedOut, options);
}
