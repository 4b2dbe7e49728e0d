import { nativeStorageSet } from "../native/keyValueStore";

const ownerKey = "zelvio_sandbox_owner";
const listeners = new Set<() => void>();

/** Whose data the device holds: a user's subject, "anon", or null when nobody has said so yet. */
export function getSandboxOwner(): string | null {
  return localStorage.getItem(ownerKey);
}

export function setSandboxOwner(owner: string): void {
  localStorage.setItem(ownerKey, owner);
  nativeStorageSet(ownerKey, owner);
  for (const listener of listeners) listener();
}

export function subscribeSandboxOwner(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
