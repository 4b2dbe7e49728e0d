import { nativeStorageSet } from "../native/keyValueStore";
import { sandboxOwnerKey } from "../state/storageKeys";

export const anonOwner = "anon";

const listeners = new Set<() => void>();

/** Whose data the device holds: a user's subject, "anon", or null when nobody has said so yet. */
export function getSandboxOwner(): string | null {
  return localStorage.getItem(sandboxOwnerKey);
}

export function setSandboxOwner(owner: string): void {
  localStorage.setItem(sandboxOwnerKey, owner);
  nativeStorageSet(sandboxOwnerKey, owner);
  for (const listener of listeners) listener();
}

export function subscribeSandboxOwner(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Data without an owner belong to whoever is signed in. */
export function isSandboxOwner(owner: string | null, sub: string | undefined): boolean {
  return !owner || owner === sub;
}
