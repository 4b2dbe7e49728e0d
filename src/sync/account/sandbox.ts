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
  mapRecentsKey,
  sandboxedKeys,
  sandboxKey,
  sandboxOwnerKey,
} from "../../state/storageKeys";
import { readText, removeText } from "../../state/storedText";
import type { AuthState } from "../../state/types";
import { withDeadline } from "../../utils/deadline";
import { isRecord } from "../../utils/isRecord";
import { walkEnded } from "../flush/flushQueue";
import type { ServerSnapshot } from "../snapshot";
import { carryAuthUser, freshStateFromSnapshot, signedOut } from "./freshState";
import { stopOtherTabs } from "./otherTabs";

/** A create whose response comes after the switch would be sent again at the next sign-in. */
const walkGraceMs = 2000;

/** Preferences can't tell a removed value from an empty one. */
async function readSandboxValue(key: string): Promise<string | null> {
  return readText(key) || (await nativeStorageGet(key)) || null;
}

type Entries = (readonly [key: string, text: string | null])[];

/** The sandboxed keys, or their copies of an owner, with these texts. */
function entriesOf(owner: string | null, texts: readonly (string | null)[] = []): Entries {
  return sandboxedKeys.map((key, index) => [
    owner === null ? key : sandboxKey(owner, key),
    texts[index] ?? null,
  ]);
}

const readAll = (entries: Entries) => Promise.all(entries.map(([key]) => readSandboxValue(key)));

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

function restoreStateJson(
  text: string | null,
  { mode, user }: AuthState,
  snapshot?: ServerSnapshot,
): string {
  const auth = { mode, user };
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

/**
 * All or nothing, also when localStorage is full, and without an `await`, as Android may end the app
 * at any. The owner comes first: its storage event stops the other tabs before they read the rest.
 */
function replaceStored(owner: string, entries: Entries): void {
  const write = (newOwner: string | null, texts: Entries) => {
    const emptied = texts.map(([key]) => [key, null] as const);
    for (const [key, text] of [[sandboxOwnerKey, newOwner] as const, ...emptied, ...texts]) {
      if (text === null) removeText(key);
      else localStorage.setItem(key, text);
    }
  };
  const ownerBefore = getSandboxOwner();
  const before = entries.map(([key]) => [key, localStorage.getItem(key)] as const);
  try {
    write(owner, entries);
  } catch (error) {
    write(ownerBefore, before);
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
  const resumeOtherTabs = await stopOtherTabs();
  // A second sign-out, or another tab's switch: the page is being left already.
  if (isAppStorageFrozen()) return new Promise(() => {});
  const left = getSandboxOwner() ?? currentState().auth.user?.sub ?? anonOwner;
  const unfreeze = freezeAppStorage();
  try {
    const kept = discardData ? [] : await readAll(entriesOf(null));
    // A sign-out can come before the data have changed their owner.
    const copy = owner === left ? kept : await readAll(entriesOf(owner));
    const [state = null, queue, ids] = copy;
    const live = [restoreStateJson(state, auth, snapshot), queue ?? "[]", ids ?? "{}"];
    const keptEntries = entriesOf(left, kept);
    for (const [key, text] of keptEntries) await nativeStorageSet(key, text ?? "");
    // Moved, not copied: a large tree doesn't fit into localStorage twice.
    replaceStored(owner, [...keptEntries, ...entriesOf(owner), ...entriesOf(null, live)]);
    removeText(mapRecentsKey);
  } catch (error) {
    unfreeze();
    resumeOtherTabs();
    throw error;
  }
  // Has the next start replace what the native store holds.
  await nativeStorageSet(sandboxOwnerKey, "");
}

/** The storage side of a sign-out. */
export function leaveToAnonSandbox(options?: Pick<Switch, "discardData">): Promise<void> {
  return switchSandbox(anonOwner, signedOut, options);
}
